shader Unlit
unlit
value _Color 1 1 1 1
texture _MainTex white
---
void surface(inout Surface s) {
    vec4 map = picture(_MainTex, vUv);
    s.color = map.rgb * toLinear(_Color.rgb) * toLinear(vColor.rgb);
}
