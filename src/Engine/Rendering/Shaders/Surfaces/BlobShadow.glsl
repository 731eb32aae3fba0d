shader BlobShadow
// A soft dark spot on the ground: darker where no real shadows are drawn.
unlit
transparent
value _TintColor 0.02 0.05 0.04 0.55
---
void surface(inout Surface s) {
    vec2 p = vUv * 2.0 - 1.0;
    float spot = max(1.0 - dot(p, p), 0.0);
    s.color = toLinear(_TintColor.rgb);
    s.alpha = spot * spot * _TintColor.a * vColor.a * (1.0 - 0.35 * uSunDirection.w);
}
