shader Text
// Letters that stand in the world.
unlit
two-sided
transparent
value _TintColor 1 1 1 1
texture _MainTex clear
---
void surface(inout Surface s) {
    s.color = toLinear(vColor.rgb * _TintColor.rgb);
    s.alpha = texture(_MainTex, vUv).a * vColor.a * _TintColor.a;
}
