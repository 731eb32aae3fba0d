shader Pane
// A sheet of light with a bright edge, for a field that lights up.
unlit
two-sided
transparent
value _TintColor 1 1 1 1
---
void surface(inout Surface s) {
    vec2 pixels = min(vUv, 1.0 - vUv) / max(fwidth(vUv), vec2(1e-5));
    float edge = 1.0 - smoothstep(1.0, 6.0, min(pixels.x, pixels.y));
    s.color = toLinear(_TintColor.rgb) * (1.0 + edge);
    s.cover = 0.4;
    s.alpha = _TintColor.a * mix(0.5, 1.0, edge);
}
