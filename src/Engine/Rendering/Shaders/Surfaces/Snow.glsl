shader Snow
// A pitch below thin powder that the tips of the blades look out of: swept along the lines, and deep where nobody plays.
with Grass
value _Snow 0.54
---
void surface(inout Surface s) {
    Turf t = turf();
    vec2 p = t.place;
    s.color = grass(t);
    float clumps = t.near.b - 0.5;
    // Behind the goal one would lose sight of posts and ball in it.
    float deep = smoothstep(0.0, 6.0, max(-p.y, abs(p.x) - _HalfWidth) + t.patches * 3.0) * smoothstep(5.0, 8.5, abs(p.x));
    // Drifts have blown back over the edges of what was swept, or they would be as straight as the lines.
    float swept = smoothstep(-0.03, 0.12, marks(p + clumps * 1.5 + t.patches * 4.0, max(t.size, vec2(1.9))));
    // Before the goal lines lie close together and the grass is worn: without frost it would be bare.
    float frost = (1.0 - smoothstep(5.0, 11.0, length(p))) * smoothstep(-0.5, 1.5, p.y);
    // From where most kicks are taken boots have carried it away: a white ball lies on green there.
    vec2 kicks = (p - vec2(0.0, 20.0)) / vec2(13.0, 4.2);
    float trodden = smoothstep(1.0, 0.3, dot(kicks, kicks));
    // More stays where rollers have laid the blades flat, which is where they are light.
    float lies = _Snow + t.patches + 0.7 * clumps + 1.5 * deep + 0.45 * frost - 0.5 * swept - 0.47 * trodden + 2.7 * s.color.g - 2.0 * t.blade;
    vec3 snow = mix(vec3(0.40, 0.52, 0.84), vec3(0.90, 0.91, 0.92), clamp(0.45 + 0.8 * t.patches + 0.9 * lies, 0.0, 1.0));
    // Some grains sparkle.
    snow *= 1.0 + 3.0 * smoothstep(0.44, 0.50, t.near.r * t.near.g);
    s.color = mix(s.color, snow, 0.05 + 0.83 * smoothstep(-0.26, 0.26, lies));
    finish(s, t);
}
