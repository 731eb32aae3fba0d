shader Text
// Letters that stand in the world. Those that lie in something are drawn before it: _Lift metres nearer to the camera.
unlit
two-sided
transparent
value _TintColor 1 1 1 1
value _Lift 0
texture _MainTex clear
---
void surface(inout Surface s) {
    s.color = toLinear(vColor.rgb * _TintColor.rgb);
    s.alpha = texture(_MainTex, vUv).a * vColor.a * _TintColor.a;
}
---
void vertex(inout vec3 position, inout vec3 normal) {
    position += normalize(uCamera.xyz - position) * _Lift;
}
