shader Facade
// Houses far away: the uv counts windows, of which some are lit.
value _Color 0.5 0.5 0.55 1
value _Glass 0.25 0.32 0.42 1
value _Light 1 0.78 0.45 1
value _Lit 0.34
value _Power 0
---
void surface(inout Surface s) {
    vec2 cell = floor(vUv);
    vec2 place = fract(vUv);
    float random = fract(sin(dot(cell, vec2(12.9898, 78.233)) + floor(vColor.a * 255.0 + 0.5) * 0.37) * 43758.5453);
    vec2 size = fwidth(vUv);
    float blur = clamp(max(size.x, size.y) * 1.5, 0.0, 1.0);
    float pane = step(0.22, place.x) * step(place.x, 0.78) * step(0.25, place.y) * step(place.y, 0.8) * step(0.001, vUv.y);
    pane = mix(pane, 0.3 * step(0.001, vUv.y), blur);
    s.color = mix(toLinear(_Color.rgb) * toLinear(vColor.rgb), toLinear(_Glass.rgb), pane);
    s.glow = toLinear(_Light.rgb) * pane * _Power * mix(step(random, _Lit) * (0.5 + random), _Lit * 0.7, blur);
}
