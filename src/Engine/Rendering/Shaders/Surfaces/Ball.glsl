shader Ball
// A football of twelve pentagons and twenty hexagons, worked out for each pixel so that it is round and sharp at any
// size. The mesh is a ball round the object's middle. Below 1 "_Trans" lets what lies behind shine through.
cutout
value _Color 0.97 0.97 0.95 1
value _PatternColor 0.07 0.09 0.14 1
value _SeamColor 0.45 0.47 0.52 1
value _Gloss 0.42
value _Trans 1
texture _MainTex white
---
void surface(inout Surface s) {
    const float phi = 1.618034;
    vec3 n = normalize(vExtra.xyz);
    vec3 a = abs(n);
    // How near the point is to the faces of both kinds; the nearest two decide on panel and seam.
    vec3 five = (a.yzx + phi * a.zxy) * (0.525731 / 0.939234);
    float pentagon = max(five.x, max(five.y, five.z));
    vec3 minor = a.zxy / phi, major = phi * a.yzx;
    const float k = 0.577350 / 0.914958;
    vec4 sixes = vec4(minor + major, a.x + a.y + a.z) * k;
    vec3 flipped = (major - minor) * k;
    float lowest = (a.x + a.y + a.z - 2.0 * min(a.x, min(a.y, a.z))) * k;
    float best = 0.0, second = 0.0;
    float all[8] = float[8](sixes.x, sixes.y, sixes.z, sixes.w, flipped.x, flipped.y, flipped.z, lowest);
    for (int i = 0; i < 8; i++) {
        second = max(second, min(best, all[i]));
        best = max(best, all[i]);
    }
    float edge = max(fwidth(pentagon - best), 0.002);
    float dark = smoothstep(-edge, edge, pentagon - best);
    float seam = best > pentagon ? best - max(second, pentagon) : pentagon - best;
    float line = 1.0 - smoothstep(0.010, 0.014 + edge, seam);
    s.color = mix(toLinear(_Color.rgb), toLinear(_PatternColor.rgb), dark);
    s.color = mix(s.color, toLinear(_SeamColor.rgb), line * clamp(1.6 - edge * 25.0, 0.0, 1.0) * (1.0 - dark * 0.6));
    s.color *= picture(_MainTex, vUv).rgb;
    // On the dark panels the same light would lie as a grey blot.
    s.gloss = _Gloss * (1.0 - 0.85 * dark);
    s.polish = 0.45;
    s.rim = 0.1;
    // A dark edge sets it off against lines, shirts and sky.
    float aside = 1.0 - max(dot(s.normal, normalize(uCamera.xyz - vWorld)), 0.0);
    s.color *= 1.0 - 0.6 * aside * aside;
    float screen = fract(52.9829 * fract(dot(floor(gl_FragCoord.xy), vec2(0.06711, 0.00584))));
    s.alpha = _Trans >= 0.999 ? 1.0 : step(screen, _Trans);
}
---
void vertex(inout vec3 position, inout vec3 normal) {
    vExtra.xyz = position;
}
