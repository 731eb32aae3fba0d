shader Lit
// The everyday surface: a texture times a colour in the light of the scene.
value _Color 1 1 1 1
value _Gloss 0.1
value _Polish 0.4
value _Rim 0.25
value _Glow 0 0 0 0
texture _MainTex white
---
void surface(inout Surface s) {
    vec4 map = picture(_MainTex, vUv);
    s.color = map.rgb * toLinear(_Color.rgb) * toLinear(vColor.rgb);
    s.alpha = map.a * _Color.a * vColor.a;
    s.gloss = _Gloss;
    s.polish = _Polish;
    s.rim = _Rim;
    s.glow = toLinear(_Glow.rgb);
}
