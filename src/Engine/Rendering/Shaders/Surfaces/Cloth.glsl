shader Cloth
// Fabric, hair and leather: a texture times a colour, with folds kept in a relief of leaning normals and dark creases.
value _Color 1 1 1 1
value _Folds 0
value _Gloss 0.05
value _Polish 0.2
value _Rim 0.5
texture _MainTex white
texture _FoldMap white
---
vec3 lean(vec3 normal, vec2 by) {
    vec3 px = dFdx(vWorld), py = dFdy(vWorld);
    vec2 tx = dFdx(vUv), ty = dFdy(vUv);
    float turn = sign(tx.x * ty.y - ty.x * tx.y);
    vec3 u = (px * ty.y - py * tx.y) * turn, v = (py * tx.x - px * ty.x) * turn;
    u -= normal * dot(u, normal);
    v -= normal * dot(v, normal);
    float size = max(max(dot(u, u), dot(v, v)), 1e-20);
    return normalize(normal + (u * by.x + v * by.y) * inversesqrt(size));
}

void surface(inout Surface s) {
    vec4 map = picture(_MainTex, vUv);
    s.color = map.rgb * toLinear(_Color.rgb) * toLinear(vColor.rgb);
    if (_Folds > 0.0) {
        vec3 relief = texture(_FoldMap, vUv).rgb;
        s.normal = lean(s.normal, (relief.rg * 2.0 - 1.0) * _Folds);
        s.color *= clamp(relief.b * 1.18, 0.0, 1.0);
    }
    s.gloss = _Gloss;
    s.polish = _Polish;
    s.rim = _Rim;
}
