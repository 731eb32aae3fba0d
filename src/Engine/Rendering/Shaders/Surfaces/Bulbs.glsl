shader Bulbs
// A row of light bulbs along the uv's x; the light runs through it.
unlit
value _Color 0.55 0.05 0.16 1
value _Light 1 0.82 0.35 1
value _Count 20
value _Speed 5
---
void surface(inout Surface s) {
    float place = vUv.x * _Count;
    vec2 p = vec2(fract(place) - 0.5, vUv.y - 0.5) * 2.0;
    float size = length(p), blur = fwidth(size);
    float glass = 1.0 - smoothstep(0.62 - blur, 0.62 + blur, size);
    float on = 0.35 + 0.65 * step(1.0, mod(floor(place) + floor(uCamera.w * _Speed), 3.0));
    vec3 lit = mix(toLinear(_Light.rgb), vec3(1.0), exp(-5.0 * size * size)) * (0.25 + 2.2 * on);
    s.color = mix(toLinear(_Color.rgb) * (0.6 + 0.8 * on * exp(-2.0 * size)), lit, glass);
}
