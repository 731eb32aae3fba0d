shader Rays
// The wall of a quiz show: a wheel of light and dark that turns slowly and loses itself at the edges.
unlit
value _Color 0.2 0.1 0.5 1
value _Light 0.5 0.3 1 1
value _Rays 14
value _Speed 0.18
---
void surface(inout Surface s) {
    vec2 p = (vUv - vec2(0.5, 0.34)) * vec2(2.0, 1.0);
    float far = length(p);
    float wave = sin(atan(p.y, p.x) * _Rays + uCamera.w * _Speed * _Rays);
    float ray = smoothstep(-0.15, 0.15, wave);
    s.color = mix(toLinear(_Color.rgb), toLinear(_Light.rgb), ray * (1.0 - smoothstep(0.1, 0.95, far)));
    s.color *= 1.15 - 0.8 * smoothstep(0.25, 1.1, far);
}
