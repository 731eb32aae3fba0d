shader Snow
// A pitch below snow in soft drifts with a round edge: the lamps warm their tops, and leave hollows and near sides blue.
with Grass
value _Snow 0.2
---
// The shade in the prints of those who have walked here, 0 to 1.
float prints(vec2 p) {
    p = vec2(p.x * 0.94 + p.y * 0.34, p.y * 0.94 - p.x * 0.34);
    float way = floor(p.x / 4.3), pace = floor(p.y / 0.62);
    vec2 foot = vec2(p.x - (way + 0.5) * 4.3 - 1.1 * sin(p.y * 0.31 + way * 2.4) - 0.24 * mod(pace, 2.0), p.y - (pace + 0.5) * 0.62) / vec2(0.06, 0.15);
    return smoothstep(0.0, 0.45, 1.0 - dot(foot, foot)) * (0.65 + 0.35 * foot.y);
}

// How much snow a broom has taken along the lines, with a hand as unsteady as "astray".
float swept(vec2 p, Turf t, float astray) {
    return smoothstep(0.0, 0.07, marks(p + t.near.b * 0.26 - 0.13 + astray, max(t.size, vec2(1.6))));
}

void surface(inout Surface s) {
    Turf t = turf();
    vec2 p = t.place;
    s.color = grass(t);
    // It is deep round the pitch, but not behind the goal, where one would lose sight of posts and ball.
    float deep = smoothstep(0.8, 2.6, max(-p.y, abs(p.x) - _HalfWidth) + t.patches * 3.0) * smoothstep(5.0, 8.5, abs(p.x));
    float lit = 0.15 + 1.9 * t.patches, lies = t.patches * 1.6 + _Snow + 0.7 * deep + t.near.r * 0.04 - 0.42;
    float steep = 12.0 / (1.0 + 12.0 * t.size.y);
    // Slow machines are spared edges and prints.
    if (DETAIL < 0.7) lies -= swept(p, t, 0.0) * (0.9 + t.patches);
    else {
        vec2 ahead = p + vec2(-0.07, 0.12);
        vec2 heaps = vec2(textureLod(_Turf, p.yx * 0.083 + 0.37, 4.0).b, textureLod(_Turf, ahead.yx * 0.083 + 0.37, 4.0).b) - 0.5;
        vec2 drift = heaps + t.broad - 0.5;
        vec2 both = lies + (drift - t.patches) * 1.6 - vec2(swept(p, t, 1.8 * heaps.x), swept(ahead, t, 1.8 * heaps.y)) * (0.9 + drift.x);
        vec2 high = 1.0 - exp2(-steep * max(both, 0.0));
        float slope = high.x - high.y;
        lies = both.x;
        lit = 0.15 + 1.9 * drift.x - 1.3 * slope - 0.8 * prints(p) * max(1.0 - 10.0 * t.size.y, 0.0);
        s.color *= 1.0 - 0.35 * clamp(-slope * 2.0, 0.0, 1.0);
    }
    vec3 snow = mix(vec3(0.40, 0.53, 0.88), vec3(0.98, 0.95, 0.84), clamp(lit, 0.0, 1.0));
    s.color = mix(s.color, snow, clamp(steep * lies * 1.6, 0.0, 1.0));
    finish(s, t);
}
