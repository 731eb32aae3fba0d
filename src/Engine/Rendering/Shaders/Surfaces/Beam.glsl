shader Beam
// Light of lamps in the haze, which swings over the stands. The normal says where to and how far a point swings, red says when.
unlit
two-sided
transparent
value _Color 0.75 0.82 1 1
texture _MainTex dot
---
void surface(inout Surface s) {
    s.color = toLinear(_Color.rgb) * 1.6;
    s.cover = 0.0;
    s.alpha = texture(_MainTex, vUv).a * vColor.a;
}
---
void vertex(inout vec3 position, inout vec3 normal) {
    position += normal * sin(uCamera.w * 0.7 + vColor.r * 6.2832);
}
