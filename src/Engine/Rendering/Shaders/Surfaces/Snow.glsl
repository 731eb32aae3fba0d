shader Snow
// A pitch below soft drifts of snow that is swept along the lines, so that a white ball lies on green where most kicks are taken.
with Grass
value _Snow 0.8
texture _Tracks white
---
// The lesser of two distances, round where they meet: a broom leaves no sharp corners.
float nearer(float a, float b) {
    float meet = max(3.0 - abs(a - b), 0.0);
    return min(a, b) - meet * meet / 12.0;
}

// How far a place is from what a broom has swept: along the lines, and wholly in a half round before the goal and inside the penalty area's arc.
float unswept(vec2 p) {
    p.y = _HalfLength - abs(p.y - _HalfLength);
    vec2 middle = vec2(p.x, _HalfLength - p.y);
    float arc = max(length(p - vec2(0.0, 11.0)) - 9.15, 16.5 - p.y);
    float mouth = 6.8 * (length(p / vec2(14.5, 6.8)) - 1.0);
    float area = nearer(abs(nearer(20.16 - abs(p.x), 16.5 - p.y)), min(arc, mouth));
    float edge = nearer(abs(p.y), abs(_HalfWidth - abs(p.x)));
    return nearer(nearer(area, edge), nearer(middle.y, abs(length(middle) - 9.15)));
}

// How high lies what was swept aside: most of it right at the edge.
float bank(float away) {
    return smoothstep(0.9, 1.7, away) - 0.7 * smoothstep(1.8, 3.6, away);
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

    float away = unswept(p) + drift * 1.2;
    float lit = 0.0;
    ONLY_WHERE(away > 0.5 && away < 4.5) lit = bank(away) - bank(unswept(p + sun * 0.35) + (drift - rise) * 1.2);
    float swept = 1.0 - smoothstep(0.75, 1.4, away);
    // Behind the goal one would lose sight of posts and ball in it.
    float deep = smoothstep(0.0, 4.0, max(-p.y, abs(p.x) - _HalfWidth)) * smoothstep(5.0, 8.5, abs(p.x));
    float lies = _Snow - 0.55 + 1.2 * drift + 0.8 * t.broad - 2.0 * swept + deep;
    // Blades look out of its edge, which stays calm from afar.
    float soft = max(0.08, 0.7 * fwidth(lies));
    float cover = smoothstep(-soft, soft, lies + 0.24 * (0.5 - t.blade));

    // It lies a hand high: its rim catches the light, and the blades before it are in its shade. Whatever looks away from the sun is blue.
    float light = 0.68 + 5.0 * rise + 1.1 * lit + 3.4 * (tracks.x - 0.5) + 0.9 * (t.broad - 0.5);
    vec3 snow = mix(vec3(0.36, 0.50, 0.84), vec3(0.90, 0.94, 0.99), clamp(light, 0.0, 1.0));
    s.color *= 1.0 - 0.38 * smoothstep(-0.4 - soft, -0.05, lies);
    s.color = mix(s.color, snow, cover);
    finish(s, t);
}
