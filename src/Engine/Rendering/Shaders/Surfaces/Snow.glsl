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

// How much snow a broom has left: all of it, some in its last stroke, or none.
float left(float away) {
    return smoothstep(0.75, 1.75, away) * 2.0 - 2.0;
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

    // It lies a hand high, so that one sees its side from before it, and less of the grass behind it.
    vec2 lean = vec2(vWorld.x - uCamera.x, uCamera.z - vWorld.z) * 0.12 / max(uCamera.y - vWorld.y, 0.3);
    lean *= min(0.7 / max(length(lean), 0.001), 1.0);
    // Its edge is ragged, but nothing lies where a ball does.
    float away = unswept(p);
    float ragged = 1.2 * (drift + t.patches - t.broad - t.near.b + 1.0) * smoothstep(0.2, 1.1, away);
    away += ragged;
    // Behind the goal one would lose sight of posts and ball in it.
    float deep = smoothstep(0.0, 4.0, max(-p.y, abs(p.x) - _HalfWidth)) * smoothstep(5.0, 8.5, abs(p.x));
    float fallen = _Snow - 0.55 + 1.2 * drift + 0.8 * t.broad + deep;
    float foot = fallen + left(away);
    float top = foot;
    ONLY_WHERE(away > -0.2 && away < 2.6) top = fallen + left(unswept(p - lean) + ragged);
    // Blades and whole tufts look out of its edge, which stays calm from afar.
    float soft = max(0.08, 0.7 * fwidth(foot));
    float tufts = 1.7 * smoothstep(0.3, 0.8, away) - 1.1 * smoothstep(1.0, 2.0, away);
    float cover = smoothstep(-soft, soft, max(foot, top) + 0.4 * (0.5 - t.blade) + tufts * (0.5 - t.near.b));

    // Its round rim catches the light, and the blades before it are in its shade. Whatever looks away from the sun is blue.
    float light = 0.64 + 5.0 * rise + 0.3 * smoothstep(1.0, 0.2, top) + 3.4 * (tracks.x - 0.5) + 0.9 * (t.broad - 0.5);
    vec3 snow = mix(vec3(0.36, 0.50, 0.84), vec3(0.90, 0.94, 0.99), clamp(light, 0.0, 1.0) * smoothstep(-0.8, 0.15, top));
    s.color *= 1.0 - 0.38 * smoothstep(-0.4 - soft, -0.05, foot);
    s.color = mix(s.color, snow, cover);
    finish(s, t);
}
