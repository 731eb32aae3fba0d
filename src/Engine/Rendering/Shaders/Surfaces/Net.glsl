shader Net
// Cords that cross every 12 cm; uv counts the meshes. Far away, where a cord is thinner than a pixel, it fades instead
// of flickering. The vertices' alpha says how freely they sway in the wind.
two-sided
transparent
value _Color 0.97 0.98 1 1
value _Cord 0.075
---
float cord(float at, float size) {
    float d = abs(fract(at) - 0.5);
    float half_ = _Cord * 0.5;
    size = max(size, 0.001);
    float low = clamp(0.5 - d - size * 0.5, -half_, half_), high = clamp(0.5 - d + size * 0.5, -half_, half_);
    return size > 1.0 ? _Cord : (high - low) / size;
}

void surface(inout Surface s) {
    vec2 size = fwidth(vUv);
    float a = cord(vUv.x, size.x), b = cord(vUv.y, size.y);
    s.color = toLinear(_Color.rgb) * vColor.rgb;
    s.normal = normalize(s.normal + vec3(0.0, 1.2, 0.0));
    s.alpha = (a + b - a * b) * _Color.a;
}
---
void vertex(inout vec3 position, inout vec3 normal) {
    float gust = sin(uCamera.w * 1.3 + position.x * 0.7) + 0.5 * sin(uCamera.w * 2.9 + position.x * 1.9 + position.y * 2.0);
    position += normal * (gust * 0.018 * vColor.a);
}
