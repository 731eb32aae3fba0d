shader Print
// A picture on a garment, as a second material over its cloth. _Place is its middle in the garment's texture, and its
// width and height.
transparent
value _Place 0.75 0.732 0.215 0.27
texture _MainTex clear
---
void surface(inout Surface s) {
    vec2 at = (vUv - _Place.xy) / _Place.zw + 0.5;
    vec4 map = picture(_MainTex, clamp(at, 0.0, 1.0));
    s.color = map.rgb;
    s.alpha = map.a * step(0.0, at.x) * step(at.x, 1.0) * step(0.0, at.y) * step(at.y, 1.0);
    s.rim = 0.5;
}
