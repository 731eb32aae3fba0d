shader Trail
// A streak of light, brightest along its middle.
unlit
two-sided
transparent
value _TintColor 1 1 1 1
value _Strength 1.2
value _Cover 0.5
value _White 0.6
value _Soft 0.35
---
void surface(inout Surface s) {
    float across = 1.0 - abs(vUv.x * 2.0 - 1.0);
    float core = smoothstep(0.55, 1.0, across);
    s.color = mix(toLinear(vColor.rgb * _TintColor.rgb), vec3(1.0), core * _White) * _Strength;
    s.cover = _Cover;
    s.alpha = smoothstep(0.0, _Soft, across) * vColor.a * _TintColor.a;
}
