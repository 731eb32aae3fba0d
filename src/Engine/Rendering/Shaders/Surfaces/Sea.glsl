shader Sea
// Islands in the sea. Where the vertices' alpha is 0 there is water: green in the shallows, blue far out, with the low
// sun's way across it.
value _Shallow 0.24 0.74 0.74 1
value _Deep 0.07 0.38 0.68 1
value _SunColor 1 0.95 0.82 1
value _SunTurn 0
---
void surface(inout Surface s) {
    s.color = toLinear(vColor.rgb);
    if (vColor.a > 0.5) return;
    vec2 way = vWorld.xz - uCamera.xz;
    float far = length(way);
    float time = uCamera.w;
    float wave = noise(vWorld.xz * vec2(0.10, 0.42) + vec2(time * 0.16, time * 0.5)) + 0.5 * noise(vWorld.xz * vec2(0.31, 1.3) - vec2(time * 0.3, time * 0.7));
    s.color = mix(toLinear(_Shallow.rgb), toLinear(_Deep.rgb), smoothstep(34.0, 130.0, far + wave * 14.0)) * (0.82 + 0.24 * wave);
    // Foam runs up to land. Far out it would be a stripe.
    s.color = mix(s.color, vec3(0.9), smoothstep(0.1, 0.45, vColor.a + wave * 0.1) * smoothstep(220.0, 110.0, far));
    vec2 sun = vec2(sin(radians(_SunTurn)), cos(radians(_SunTurn)));
    float aside = abs(way.x * sun.y - way.y * sun.x) / far;
    float path = exp(-aside * aside * 26.0) * step(0.0, dot(way, sun));
    s.glow = toLinear(_SunColor.rgb) * path * (0.14 + 0.75 * smoothstep(0.85, 1.3, wave));
}
