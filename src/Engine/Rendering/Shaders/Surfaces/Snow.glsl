shader Snow
// A pitch below thin powder that the tips of the blades look out of: swept along the lines, and deep where nobody plays.
with Grass
value _Snow 0.8
---
// How far a place is from the outline of a box before the goal line.
float beside(vec2 p, float width, float depth) {
    return abs(max(abs(p.x) - width, abs(p.y - depth * 0.5) - depth * 0.5));
}

void surface(inout Surface s) {
    Turf t = turf();
    vec2 p = t.place;
    s.color = grass(t);
    float clumps = t.near.b - 0.5;
    // Behind the goal one would lose sight of posts and ball in it.
    float deep = smoothstep(0.0, 6.0, max(-p.y, abs(p.x) - _HalfWidth) + t.patches * 3.0) * smoothstep(5.0, 8.5, abs(p.x));
    // Drifts have blown back over what was swept along the lines, here more and there less, and thin out towards it.
    vec2 q = vec2(p.x, _HalfLength - abs(p.y - _HalfLength)) + t.patches * 2.5 + clumps * 0.6;
    float line = min(min(beside(q, 20.16, 16.5), beside(q, 9.16, 5.5)), min(abs(_HalfWidth - abs(q.x)), _HalfLength - q.y));
    line = min(line, abs(length(q - vec2(0.0, 11.0)) - 9.15) + max(16.5 - q.y, 0.0));
    float swept = 1.0 - smoothstep(0.0, 2.6, line);
    // Before the goal lines lie close together and the grass is worn: without frost it would be bare.
    float frost = (1.0 - smoothstep(5.0, 11.0, length(p))) * smoothstep(-0.5, 1.5, p.y);
    // From where most kicks are taken boots have carried it away: a white ball lies on green there.
    vec2 kicks = (p - vec2(0.0, 20.0)) / vec2(13.0, 4.2);
    float trodden = smoothstep(1.0, 0.3, dot(kicks, kicks));
    // More stays where rollers have laid the blades flat, which is where they are light.
    float lies = _Snow + t.patches + 0.7 * clumps + 1.5 * deep + 0.45 * frost - 0.42 * swept - 0.47 * trodden + 1.9 * s.color.g - 2.0 * t.blade;
    vec3 snow = mix(vec3(0.40, 0.52, 0.84), vec3(0.90, 0.91, 0.92), clamp(0.45 + 0.8 * t.patches + 0.9 * lies, 0.0, 1.0));
    // Some grains sparkle.
    snow *= 1.0 + 3.0 * smoothstep(0.44, 0.50, t.near.r * t.near.g);
    // It lies a hand high: its edge catches the light, and the blades before it are in its shade.
    snow *= 0.94 + 0.14 * (1.0 - smoothstep(0.15, 0.45, lies));
    s.color *= 1.0 - 0.35 * smoothstep(-0.45, -0.1, lies);
    s.color = mix(s.color, snow, 0.05 + 0.83 * smoothstep(-0.2, 0.2, lies));
    finish(s, t);
}
