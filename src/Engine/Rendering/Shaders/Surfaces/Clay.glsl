shader Clay
// A court of beaten earth: prints, skids and dust from a tile, chalk lines that feet have worn, and what children have
// drawn. Measures as in "Pitch".
with PitchLines
value _Color 0.71 0.38 0.25 1
value _Dust 0.87 0.62 0.42 1
value _LineColor 0.98 0.95 0.88 1
value _Drawing 7.4 18.5 8 4
texture _Tile white
texture _Chalk clear
---
void surface(inout Surface s) {
    vec2 p = vec2(vWorld.x, -vWorld.z);
    vec2 size = max(fwidth(p), vec2(1e-4));
    // Prints and strokes in red, grains of sand in green, soft patches in blue.
    vec3 near = texture(_Tile, p / 16.0).rgb;
    vec2 fine = texture(_Tile, p.yx * 0.19 + 0.31).bg;
    float wide = textureLod(_Tile, p.yx * 0.011 + 0.19, 1.0).b;
    float patches = near.b * 0.55 + fine.x * 0.2 + wide * 1.1 - 0.92;

    // Games are played before the goals: there the ground is red and damp. Dust lies where fewer run.
    float way = min(p.y, 2.0 * _HalfLength - p.y);
    vec2 mouth = vec2(p.x / 15.0, (way - 5.0) / 8.5);
    float worn = exp(-dot(mouth, mouth));
    float dust = smoothstep(-0.35, 0.75, patches * 2.2 + 0.58 - worn * 1.05) * (0.6 + 0.4 * near.r);
    float damp = smoothstep(0.0, 0.5, wide - 0.45 + worn * 0.2 - near.b * 0.2);
    s.color = mix(toLinear(_Color.rgb), toLinear(_Dust.rgb), dust);
    s.color *= 1.0 - 0.3 * damp * (1.0 - dust);
    float relief = (near.r - 0.5) * 2.4 + (fine.y - 0.5) * 0.55;
    s.color *= clamp(1.0 + relief, 0.45, 1.5);

    // Chalk stays in the hollows and goes where people run.
    float kept = clamp(0.72 - worn * 0.2 + patches * 0.9 + (fine.x - 0.5) * 0.9 - abs(relief) * 1.2, 0.12, 1.0);
    float chalk = marks(p, size) * kept;
    vec2 place = (p - _Drawing.xy) / _Drawing.zw * vec2(1.0, -1.0) + 0.5;
    vec2 dx = dFdx(place), dy = dFdy(place);
    if (abs(place.x - 0.5) < 0.5 && abs(place.y - 0.5) < 0.5)
        chalk = max(chalk, textureGrad(_Chalk, place, dx, dy).a * clamp(kept, 0.2, 0.75));
    s.color = mix(s.color, toLinear(_LineColor.rgb), min(chalk, 1.0));

    vec2 pool = (p - vec2(0.0, 9.0)) / vec2(26.0, 26.0);
    s.color *= 0.84 + 0.26 * exp(-dot(pool, pool));
    s.rim = 0.12;
}
