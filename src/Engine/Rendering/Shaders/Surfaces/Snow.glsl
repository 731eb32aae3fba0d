shader Snow
// A pitch below soft drifts of snow that is swept along the lines, so that a white ball lies on green where most kicks are taken.
with Grass
value _Snow 0.8
texture _Tracks white
---
// How far a place is from the outline of a box before the goal line.
float beside(vec2 p, float width, float depth) {
    return abs(max(abs(p.x) - width, abs(p.y - depth * 0.5) - depth * 0.5));
}

// How far it is from the nearest line that a broom has followed.
float line(vec2 p) {
    p.y = _HalfLength - abs(p.y - _HalfLength);
    vec2 middle = vec2(p.x, _HalfLength - p.y);
    float near = min(min(beside(p, 20.16, 16.5), beside(p, 9.16, 5.5)), min(min(abs(_HalfWidth - abs(p.x)), abs(p.y)), middle.y));
    float round_ = min(abs(length(p - vec2(0.0, 11.0)) - 9.15) + max(16.5 - p.y, 0.0), abs(length(middle) - 9.15));
    return min(near, round_);
}

void surface(inout Surface s) {
    Turf t = turf();
    vec2 p = t.place;
    s.color = grass(t);
    // Prints in red, drifts in blue; what they are like a step towards the sun tells which side of them is light.
    vec2 sun = normalize(vec2(uSunDirection.x, -uSunDirection.z));
    vec2 tracks = texture(_Tracks, p / 16.0).rb;
    float drift = tracks.y - 0.5;
    float rise = drift + 0.5 - texture(_Tracks, (p + sun * 0.35) / 16.0).b;

    float swept = 1.0 - smoothstep(0.75, 1.4, line(p) + drift * 1.2);
    // Behind the goal one would lose sight of posts and ball in it.
    float deep = smoothstep(0.0, 4.0, max(-p.y, abs(p.x) - _HalfWidth)) * smoothstep(5.0, 8.5, abs(p.x));
    float lies = _Snow - 0.55 + 1.2 * drift + 0.8 * t.broad - 2.0 * swept + deep;
    // Blades look out of its edge, which stays calm from afar.
    float soft = max(0.08, 0.7 * fwidth(lies));
    float cover = smoothstep(-soft, soft, lies + 0.24 * (0.5 - t.blade));

    // It lies a hand high: its rim catches the light, and the blades before it are in its shade. Whatever looks away from the sun is blue.
    float light = 0.68 + 0.25 * (1.0 - smoothstep(0.05, 0.3, lies)) + 5.0 * rise + 3.4 * (tracks.x - 0.5) + 0.9 * (t.broad - 0.5);
    vec3 snow = mix(vec3(0.36, 0.50, 0.84), vec3(0.90, 0.94, 0.99), clamp(light, 0.0, 1.0));
    s.color *= 1.0 - 0.38 * smoothstep(-0.4 - soft, -0.05, lies);
    s.color = mix(s.color, snow, cover);
    finish(s, t);
}
