shader Sky
unlit
no-shadow
value _Top 0.18 0.48 0.84 1
value _Horizon 0.81 0.90 0.96 1
---
void surface(inout Surface s) {
    vec3 way = normalize(vWorld - uCamera.xyz);
    float height = max(way.y, 0.0);
    s.color = mix(toLinear(_Horizon.rgb), toLinear(_Top.rgb), pow(height, 0.55));
    float sun = max(dot(way, uSunDirection.xyz), 0.0);
    s.color += uSunColor.rgb * (pow(sun, 900.0) * 2.0 + pow(sun, 24.0) * 0.12);
}
