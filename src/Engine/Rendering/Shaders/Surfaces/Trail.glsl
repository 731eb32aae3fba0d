shader Trail
// A streak of light, brightest along its middle.
unlit
two-sided
transparent
value _TintColor 1 1 1 1
value _Strength 1.2
value _Cover 0.5
---
void surface(inout Surface s) {
    float across = 1.0 - abs(vUv.x * 2.0 - 1.0);
    float core = smoothstep(0.55, 1.0, across);
    s.color = mix(toLinear(vColor.rgb * _TintColor.rgb), vec3(1.0), core * 0.6) * _Strength;
    s.cover = _Cover;
    s.alpha = smoothstep(0.0, 0.35, across) * vColor.a * _TintColor.a;
}
