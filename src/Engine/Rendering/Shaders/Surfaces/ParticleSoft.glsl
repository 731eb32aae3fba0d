shader Particle/Soft
// Covers what lies behind: smoke, dust, snow.
unlit
two-sided
transparent
value _TintColor 1 1 1 1
texture _MainTex dot
---
void surface(inout Surface s) {
    vec4 map = picture(_MainTex, vUv);
    s.color = map.rgb * toLinear(vColor.rgb * _TintColor.rgb);
    s.alpha = map.a * vColor.a * _TintColor.a;
}
