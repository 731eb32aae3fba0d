shader Unlit/Transparent
unlit
transparent
value _Color 1 1 1 1
value _TintColor 1 1 1 1
texture _MainTex white
---
void surface(inout Surface s) {
    vec4 map = picture(_MainTex, vUv);
    s.color = map.rgb * toLinear(_Color.rgb * _TintColor.rgb) * toLinear(vColor.rgb);
    s.alpha = map.a * _Color.a * _TintColor.a * vColor.a;
}
