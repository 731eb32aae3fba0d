shader Particle/Glow
// Light: sparks, halos, magic. Without a texture it is a soft dot.
unlit
two-sided
transparent
value _TintColor 1 1 1 1
value _Strength 1.4
value _Cover 0.35
texture _MainTex dot
---
void surface(inout Surface s) {
    vec4 map = picture(_MainTex, vUv);
    s.color = map.rgb * toLinear(vColor.rgb * _TintColor.rgb) * _Strength;
    s.cover = _Cover;
    s.alpha = map.a * vColor.a * _TintColor.a;
}
