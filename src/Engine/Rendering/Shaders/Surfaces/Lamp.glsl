shader Lamp
// The face of a floodlight: bright in the middle of its glass, with a rim. The vertices' colour tints the light.
unlit
value _Color 1 1 1 1
value _Power 1
value _TintColor 1 1 1 1
---
void surface(inout Surface s) {
    vec2 p = vUv * 2.0 - 1.0;
    vec2 size = fwidth(p);
    float blur = max(size.x, size.y);
    float glass = 1.0 - smoothstep(0.88 - blur, 0.88 + blur, max(abs(p.x), abs(p.y)));
    float core = exp(-1.6 * dot(p, p));
    vec3 lit = mix(vec3(0.92, 0.96, 1.0), vec3(1.0), core) * (1.0 + 3.0 * core);
    s.color = mix(vec3(0.05), mix(toLinear(_Color.rgb) * (0.35 + 0.4 * core), lit * toLinear(vColor.rgb), _Power * _TintColor.r), glass);
}
