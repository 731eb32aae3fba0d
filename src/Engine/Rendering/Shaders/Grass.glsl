// Grass of a football pitch in its own measures: the goal line at z = 0, the pitch towards -z.
with PitchLines
with BoardLights
value _Color 0.30 0.60 0.21 1
value _LineColor 0.96 0.98 0.94 1
value _Soil 0.44 0.36 0.20 1
value _Stripes 5.5
value _Mowing 0
value _Contrast 1
value _Blades 1
value _Wear 0.5
texture _Turf white
---
// What grows at a pixel.
struct Turf {
    vec2 place;     // on the pitch
    vec2 size;      // of the pixel
    vec3 near;      // blades, as Turf.turf holds them
    float broad;    // patches of several metres
    float patches;  // smaller ones in them
    float blade;    // how light it is, 0 to 1
};

Turf turf() {
    Turf t;
    t.place = vec2(vWorld.x, -vWorld.z);
    t.size = max(fwidth(t.place), vec2(1e-4));
    t.near = texture(_Turf, t.place * 0.55).rgb;
    // Broad patches need no sharp filtering.
    float lod = log2(max(min(t.size.x, t.size.y) * 0.083 * 1024.0, 1.0));
    vec3 wide = textureLod(_Turf, t.place.yx * 0.083 + 0.37, lod).rgb;
    t.broad = textureLod(_Turf, t.place * 0.013, 1.0).b;
    t.patches = t.broad + wide.b - 1.0;
    // From near one sees blades, from afar only how thick they grow.
    t.blade = mix(0.5 + (t.near.b - 0.5) * 0.3, t.near.r * 0.7 + wide.r * 0.3, _Blades);
    return t;
}

// Mown, and worn before the goal.
vec3 grass(Turf t) {
    vec2 p = t.place;
    vec3 color = toLinear(_Color.rgb) * (0.28 + 1.5 * t.blade * t.blade + 0.45 * t.blade) * (1.0 + t.patches * 0.5);
    color *= mix(vec3(1.0), vec3(1.45, 1.10, 0.80), clamp(t.near.g * 0.5 + t.patches * 0.9 - 0.1, 0.0, 1.0) * _Blades);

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
    color *= mix(vec3(0.92), mix(vec3(0.78, 0.80, 0.86), vec3(1.16, 1.14, 1.04), stripe), inside);

    vec2 mouth = vec2(p.x / 3.4, (p.y - 0.6) / 1.5);
    vec2 spot = vec2(p.x, p.y - 11.0) / 0.55;
    float trodden = exp(-dot(mouth, mouth)) + exp(-dot(spot, spot)) * 0.7;
    float bare = clamp((trodden * 1.5 + t.patches * 1.2 + (t.near.b - 0.5) - 0.55) * 1.6, 0.0, 1.0) * step(0.05, trodden);
    return mix(color, toLinear(_Soil.rgb) * (0.55 + t.blade), bare * _Wear);
}

// The light boards behind the goal in the dew.
vec3 dew(float blade) {
    vec3 way = vWorld - uCamera.xyz;
    float height;
    vec3 light = boards(way, height);
    float flat_ = 1.0 - abs(normalize(way).y);
    return light * exp(-height * 1.1) * pow(flat_, 6.0) * (0.15 + 0.5 * blade) * 0.55;
}

// Draws the lines and lights it all.
void finish(inout Surface s, Turf t) {
    float chalk = marks(t.place, t.size) * (0.72 + 0.42 * t.near.r);
    s.color = mix(s.color, toLinear(_LineColor.rgb), min(chalk, 1.0) * _LineColor.a);

    // The floodlights aim at the goal's half.
    vec2 pool = (t.place - vec2(0.0, 9.0)) / vec2(30.0, 24.0);
    s.color *= 0.74 + 0.34 * exp(-dot(pool, pool));
    s.rim = 0.1;
    ONLY_WHERE(_BoardLine > 0.0 && DETAIL > 0.81 && vWorld.z < _BoardLine) s.glow = dew(t.blade) * smoothstep(0.8, 1.0, DETAIL);
}
