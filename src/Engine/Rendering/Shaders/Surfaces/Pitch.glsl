shader Pitch
// Grass of a football pitch in its own measures: the goal line at z = 0, the pitch towards -z.
with PitchLines
with BoardLights
value _Color 0.30 0.60 0.21 1
value _LineColor 0.96 0.98 0.94 1
value _Soil 0.44 0.36 0.20 1
value _HalfWidth 34
value _HalfLength 52.5
value _Stripes 5.5
value _Mowing 0
value _Contrast 1
value _Blades 1
value _Frost 0
value _Wear 0.5
value _BoardLine 0
value _BoardStart -28
value _Strips 8
value _Seconds 9
texture _Turf white
texture _Boards white
---
// The light boards behind the goal in the dew.
vec3 dew(float blade) {
    vec3 way = vWorld - uCamera.xyz;
    float height;
    vec3 light = boards(way, height);
    float flat_ = 1.0 - abs(normalize(way).y);
    return light * exp(-height * 1.1) * pow(flat_, 6.0) * (0.15 + 0.5 * blade) * 0.55;
}

// The shade in the prints of those who have walked here, 0 to 1.
float prints(vec2 p) {
    p = vec2(p.x * 0.94 + p.y * 0.34, p.y * 0.94 - p.x * 0.34);
    float way = floor(p.x / 4.3), pace = floor(p.y / 0.62);
    vec2 foot = vec2(p.x - (way + 0.5) * 4.3 - 1.1 * sin(p.y * 0.31 + way * 2.4) - 0.24 * mod(pace, 2.0), p.y - (pace + 0.5) * 0.62) / vec2(0.06, 0.15);
    return smoothstep(0.0, 0.45, 1.0 - dot(foot, foot)) * (0.65 + 0.35 * foot.y);
}

// How much snow a broom has taken along the lines.
float swept(vec2 p, vec2 size, vec3 near) {
    return smoothstep(0.0, 0.1, marks(p + near.b * 0.26 - 0.13, max(size, vec2(0.8))));
}

// Snow in soft drifts with a round edge: the lamps warm their tops, and leave hollows and near sides blue. It is deep round the
// pitch, but not behind the goal, where one would lose sight of posts and ball. Slow machines are spared edges and prints.
void lay(inout vec3 color, vec2 p, vec2 size, vec3 near, float broad, float patches) {
    float deep = smoothstep(0.8, 2.6, max(-p.y, abs(p.x) - _HalfWidth) + patches * 3.0) * smoothstep(5.0, 8.5, abs(p.x));
    float lit = 0.15 + 1.9 * patches, lies = patches * 1.6 + _Frost + 0.7 * deep + near.r * 0.04 - 0.42;
    float steep = 12.0 / (1.0 + 12.0 * size.y);
    ONLY_WHERE(uWork.z > 0.7) {
        vec2 ahead = p + vec2(-0.07, 0.12);
        vec2 drift = vec2(textureLod(_Turf, p.yx * 0.083 + 0.37, 4.0).b, textureLod(_Turf, ahead.yx * 0.083 + 0.37, 4.0).b) + broad - 1.0;
        vec2 both = lies + (drift - patches) * 1.6 - vec2(swept(p, size, near), swept(ahead, size, near)) * (0.9 + drift.x);
        vec2 high = 1.0 - exp2(-steep * max(both, 0.0));
        float slope = high.x - high.y;
        lies = both.x;
        lit = 0.15 + 1.9 * drift.x - 1.3 * slope - 0.8 * prints(p) * max(1.0 - 10.0 * size.y, 0.0);
        color *= 1.0 - 0.35 * clamp(-slope * 2.0, 0.0, 1.0);
    }
    vec3 snow = mix(vec3(0.40, 0.53, 0.88), vec3(0.98, 0.95, 0.84), clamp(lit, 0.0, 1.0));
    color = mix(color, snow, clamp(steep * lies * 2.5, 0.0, 1.0));
}

void surface(inout Surface s) {
    vec2 p = vec2(vWorld.x, -vWorld.z);
    vec2 size = max(fwidth(p), vec2(1e-4));
    vec3 near = texture(_Turf, p * 0.55).rgb;
    // Broad patches need no sharp filtering.
    float lod = log2(max(min(size.x, size.y) * 0.083 * 1024.0, 1.0));
    vec3 wide = textureLod(_Turf, p.yx * 0.083 + 0.37, lod).rgb;
    float broad = textureLod(_Turf, p * 0.013, 1.0).b;
    float patches = broad + wide.b - 1.0;

    // From near one sees blades, from afar only how thick they grow.
    float blade = mix(0.5 + (near.b - 0.5) * 0.3, near.r * 0.7 + wide.r * 0.3, _Blades);
    s.color = toLinear(_Color.rgb) * (0.28 + 1.5 * blade * blade + 0.45 * blade) * (1.0 + patches * 0.5);
    s.color *= mix(vec3(1.0), vec3(1.45, 1.10, 0.80), clamp(near.g * 0.5 + patches * 0.9 - 0.1, 0.0, 1.0) * _Blades);

    // Rollers lay the blades away from the eye and towards it in turn, in stripes across (0), along (1), in rings round each goal (2), squares (3) or diamonds (4).
    vec2 way = _Mowing > 3.5 ? vec2(p.x + p.y, p.y - p.x) * 0.7071 : p;
    float mown = (_Mowing < 0.5 ? p.y : _Mowing > 1.5 && _Mowing < 2.5 ? length(vec2(p.x, _HalfLength - abs(p.y - _HalfLength))) : way.x) / _Stripes;
    float edge = fwidth(mown) * 0.5 + 0.007;
    float stripe = smoothstep(-edge, edge, 0.25 - abs(fract(mown * 0.5) - 0.5));
    if (_Mowing > 2.5) {
        float across = way.y / _Stripes;
        float cut = fwidth(across) * 0.5 + 0.007;
        stripe = abs(stripe - smoothstep(-cut, cut, 0.25 - abs(fract(across * 0.5) - 0.5)));
    }
    stripe = mix(0.5, stripe, _Contrast);
    float inside = step(abs(p.x), _HalfWidth + 1.5) * step(-1.5, p.y);
    s.color *= mix(vec3(0.92), mix(vec3(0.78, 0.80, 0.86), vec3(1.16, 1.14, 1.04), stripe), inside);

    vec2 mouth = vec2(p.x / 3.4, (p.y - 0.6) / 1.5);
    vec2 spot = vec2(p.x, p.y - 11.0) / 0.55;
    float trodden = exp(-dot(mouth, mouth)) + exp(-dot(spot, spot)) * 0.7;
    float bare = clamp((trodden * 1.5 + patches * 1.2 + (near.b - 0.5) - 0.55) * 1.6, 0.0, 1.0) * step(0.05, trodden);
    s.color = mix(s.color, toLinear(_Soil.rgb) * (0.55 + blade), bare * _Wear);

    ONLY_WHERE(_Frost > 0.0) lay(s.color, p, size, near, broad, patches);

    float chalk = marks(p, size) * (0.72 + 0.42 * near.r);
    s.color = mix(s.color, toLinear(_LineColor.rgb), min(chalk, 1.0) * _LineColor.a);

    // The floodlights aim at the goal's half.
    vec2 pool = (p - vec2(0.0, 9.0)) / vec2(30.0, 24.0);
    s.color *= 0.74 + 0.34 * exp(-dot(pool, pool));
    s.rim = 0.1;
    ONLY_WHERE(_BoardLine > 0.0 && uWork.z > 0.81 && vWorld.z < _BoardLine) s.glow = dew(blade) * smoothstep(0.8, 1.0, uWork.z);
}
