shader Bird
// Birds that flap a few times and then glide. The uv says when, and how far a point moves: 0 at the body, 1 at the tips.
two-sided
no-shadow
---
void surface(inout Surface s) {
    s.color = toLinear(vColor.rgb);
    s.normal = vec3(0.0, 1.0, 0.0);
}
---
void vertex(inout vec3 position, inout vec3 normal) {
    float time = uCamera.w + aUv.x * 17.0;
    float effort = smoothstep(-0.2, 0.4, sin(time * 0.9));
    position.y += aUv.y * (0.10 + 0.34 * effort * sin(time * 11.0));
}
