shader Parquet
// The floor of a sports hall: scuffed planks whose varnish mirrors lamps, boards and windows, painted areas, and the lines of
// the games that are played there. Measures as in "Pitch".
with PitchLines
with BoardLights
value _Color 0.80 0.55 0.31 1
value _Paint 0.18 0.50 0.36 1
value _LineColor 0.96 0.98 0.94 1
texture _Tile white
---
const vec2 plank = vec2(0.14, 2.3);

float chance(vec2 q) {
    vec3 a = fract(q.xyx * 0.1031);
    a += dot(a, a.yzx + 33.33);
    return fract((a.x + a.y) * a.z);
}

// Where the hall ends behind the goal.
const float wall = 18.0;

// It has high windows there, with the evening behind them: whether x lies before a pane.
float panes(float x, float sharp) {
    return clamp((0.34 - abs(fract(x / 3.467 + 0.5) - 0.5)) * sharp, 0.0, 1.0) * step(abs(x), 8.67);
}

// Soles have dulled the varnish, which draws the light of panes and lamps out towards the eye, and no plank lies quite as its neighbour.
vec3 mirrored(float lean) {
    vec3 way = vWorld - uCamera.xyz;
    float far = (way.z > 0.0 ? wall - vWorld.z : wall + 2.0 * _HalfLength + vWorld.z) / max(abs(way.z), 0.01);
    float x = vWorld.x + way.x * far + lean, height = -way.y * far;
    float lamp = max(1.0 - 5.0 * abs(fract(x / 9.0 + 0.5) - 0.5), 0.0);
    return (vec3(0.36, 0.17, 0.06) * panes(x, 4.0) + vec3(0.42, 0.31, 0.16) * lamp * lamp) * (clamp(0.25 * height - 0.1, 0.0, 1.0) * clamp(1.3 - 0.055 * height, 0.0, 1.0));
}

// The low sun falls through the panes and far into the hall.
float sunned() {
    float way = wall - vWorld.z, height = way * 0.29, x = vWorld.x - way * 0.17;
    return panes(x, 24.0) * clamp(4.0 * min(height - 8.4, 10.2 - height), 0.0, 1.0) * clamp(20.0 * abs(fract(x / 0.84) - 0.5) - 0.6, 0.35, 1.0);
}

void surface(inout Surface s) {
    vec2 p = vec2(vWorld.x, -vWorld.z);
    // Scuffs and strokes of a mop in red, soft patches in blue.
    vec3 worn = texture(_Tile, p / 16.0).rgb;
    vec2 size = max(fwidth(p), vec2(1e-4));
    float row = floor(p.x / plank.x);
    float piece = floor(p.y / plank.y + fract(row * row * 0.37));
    // From afar single planks run into each other.
    float near = clamp(1.5 - 1.3 * max(size.x / plank.x, size.y / plank.y), 0.0, 1.0);
    float board = (chance(vec2(row, piece)) - 0.5) * near;
    float seam = 1.0 - 0.3 * near * band(abs(fract(p.x / plank.x) - 0.5) * plank.x - plank.x * 0.5, 0.004, size.x);

    float way = _HalfLength - abs(p.y - _HalfLength);
    float goal = length(vec2(max(abs(p.x) - 3.66, 0.0), way));
    float painted = max(step(goal, 6.0), step(way, 0.0));
    painted = max(painted, step(_HalfWidth, abs(p.x)));
    // It covers how much one plank differs from the next.
    float tone = seam * (1.0 + board * mix(0.26, 0.16, painted) + (worn.b - 0.5) * 0.12);
    // Before the goals skids have gone through the paint, down to the wood.
    vec2 mouth = vec2(p.x / 9.0, (way - 4.0) / 7.0);
    painted -= painted * 0.75 * smoothstep(0.05, 0.1, 0.5 - worn.r) * clamp(1.3 - dot(mouth, mouth), 0.0, 1.0);
    s.color = mix(toLinear(_Color.rgb), toLinear(_Paint.rgb), painted) * tone * (0.1 + 1.8 * worn.r);

    // Handball's arcs. Lines further out would run through the ball.
    float along = max(size.x, size.y);
    float arc = band(goal - 6.0, 0.04, along) + band(goal - 9.0, 0.04, along) * step(0.5, fract(p.x * 0.7));
    s.color = mix(s.color, vec3(0.80, 0.50, 0.06), min(arc, 1.0) * step(0.0, way) * 0.6);
    s.color = mix(s.color, toLinear(_LineColor.rgb), min(marks(p, size), 1.0));

    vec2 pool = (p - vec2(0.0, 13.0)) / vec2(17.0, 15.0);
    s.color *= 0.26 + 0.58 / (1.0 + dot(pool, pool)) + vec3(0.94, 0.96, 0.74) * sunned();
    s.gloss = 0.10;
    s.polish = 0.55;
    s.rim = 0.05;
    // Paint is duller, and would turn the evening's orange into mud.
    s.glow = mirrored(board) * mix(vec3(1.0), vec3(0.25, 0.4, 0.42), painted);
    ONLY_WHERE(DETAIL > 0.81 && vWorld.z < _BoardLine) {
        vec3 look = normalize(vWorld - uCamera.xyz);
        float height;
        vec3 light = 0.45 * boards(look, height) * smoothstep(2.6, 0.0, height);
        float flat_ = 1.0 - abs(look.y);
        float mirror = 0.05 + 1.3 * flat_ * flat_ * flat_ * flat_;
        s.color *= 1.0 - 0.25 * mirror;
        s.glow += light * mirror * smoothstep(0.8, 1.0, DETAIL);
    }
}
