shader Parquet
// The floor of a sports hall: varnished planks that mirror boards and windows, painted areas, and the lines of all games
// that are played there. Measures as in "Pitch".
with PitchLines
with BoardLights
value _Color 0.80 0.55 0.31 1
value _Paint 0.18 0.50 0.36 1
value _LineColor 0.96 0.98 0.94 1
value _HalfWidth 25
value _HalfLength 40
value _BoardLine 0
value _BoardStart -28
value _Strips 8
value _Seconds 9
texture _Boards white
---
const vec2 plank = vec2(0.14, 2.3);

float chance(vec2 q) {
    vec3 a = fract(q.xyx * 0.1031);
    a += dot(a, a.yzx + 33.33);
    return fract((a.x + a.y) * a.z);
}

// High panes in the wall behind the stand.
float windows(vec3 way) {
    float far = (18.0 - vWorld.z) / max(way.z, 0.01);
    vec2 place = vec2(vWorld.x + way.x * far, -way.y * far);
    return smoothstep(2.4, 0.2, abs(place.y - 9.3)) * smoothstep(0.5, 0.2, abs(fract(place.x / 3.3) - 0.5)) * smoothstep(13.0, 10.0, abs(place.x));
}

void surface(inout Surface s) {
    vec2 p = vec2(vWorld.x, -vWorld.z);
    vec2 size = max(fwidth(p), vec2(1e-4));
    float row = floor(p.x / plank.x);
    float piece = floor(p.y / plank.y + chance(vec2(row, 3.0)));
    // From afar single planks run into each other.
    float near = clamp(1.5 - 1.3 * max(size.x / plank.x, size.y / plank.y), 0.0, 1.0);
    float tone = 1.0 + (chance(vec2(row, piece)) - 0.5) * 0.26 * near + (chance(floor(p / vec2(1.12, 4.6))) - 0.5) * 0.10;
    tone *= 1.0 - 0.3 * near * band(abs(fract(p.x / plank.x) - 0.5) * plank.x - plank.x * 0.5, 0.004, size.x);

    float way = _HalfLength - abs(p.y - _HalfLength);
    float painted = max(step(way, 16.5) * step(abs(p.x), 20.16), step(way, 0.0));
    painted = max(painted, step(_HalfWidth, abs(p.x)));
    s.color = mix(toLinear(_Color.rgb) * tone, toLinear(_Paint.rgb) * (0.7 + 0.3 * tone), painted);

    // Handball's arcs, and a court for volleyball.
    float along = max(size.x, size.y);
    float goal = length(vec2(max(abs(p.x) - 1.5, 0.0), way));
    float arc = band(goal - 6.0, 0.04, along) + band(goal - 9.0, 0.04, along) * step(0.5, fract(p.x * 0.7));
    s.color = mix(s.color, vec3(0.80, 0.50, 0.06), min(arc, 1.0) * step(0.0, way) * 0.6);
    vec2 court = abs(vec2(p.x, way - 24.0));
    float net = band(court.x - 9.0, 0.04, size.x) * step(court.y, 4.5) + band(court.y - 4.5, 0.04, size.y) * step(court.x, 9.0) + band(court.x - 3.0, 0.04, size.x) * step(court.y, 4.5);
    s.color = mix(s.color, vec3(0.03, 0.14, 0.40), min(net, 1.0) * 0.6);
    s.color = mix(s.color, toLinear(_LineColor.rgb), min(marks(p, size), 1.0));

    vec2 pool = (p - vec2(0.0, 9.0)) / vec2(30.0, 24.0);
    s.color *= 0.74 + 0.34 * exp(-dot(pool, pool));
    s.gloss = 0.10;
    s.polish = 0.55;
    s.rim = 0.05;
    ONLY_WHERE(uWork.z > 0.81 && vWorld.z < _BoardLine) {
        vec3 look = normalize(vWorld - uCamera.xyz);
        float height;
        vec3 light = 0.45 * boards(look, height) * smoothstep(2.6, 0.0, height) + vec3(0.85, 0.42, 0.18) * windows(look);
        float flat_ = 1.0 - abs(look.y);
        float mirror = 0.05 + 1.3 * flat_ * flat_ * flat_ * flat_;
        s.color *= 1.0 - 0.25 * mirror;
        s.glow = light * mirror * smoothstep(0.8, 1.0, uWork.z);
    }
}
