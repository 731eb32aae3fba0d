shader BlobShadow
// A soft dark spot on the ground, in which a little of the sky's light is left: darker where no real shadows are drawn, and below
// small things, which are close to the ground, as a boot or a ball.
unlit
transparent
---
void surface(inout Surface s) {
    vec2 p = vUv * 2.0 - 1.0;
    float spot = max(1.0 - dot(p, p), 0.0);
    float metres = length(dFdx(vWorld)) / max(length(dFdx(vUv)), 1e-6);
    s.color = uAmbientSky.rgb * 0.05;
    s.alpha = spot * spot * clamp(0.6 / metres, 0.5, 0.95) * vColor.a * (1.0 - 0.3 * uSunDirection.w);
}
---
// The map of shadows smooths those of thin legs away. So the spot reaches from the soles to where a body's own shadow begins.
void vertex(inout vec3 position, inout vec3 normal) {
    vec4 right = row(gl_InstanceID * 4), ahead = row(gl_InstanceID * 4 + 2);
    vec2 sun = uSunDirection.xz * (uSunDirection.w / max(uSunDirection.y, 0.5));
    vec2 away = -vec2(right.x * sun.x + ahead.x * sun.y, right.z * sun.x + ahead.z * sun.y) / length(vec2(right.x, ahead.x));
    position.xz += away * (0.2 + 0.5 * dot(position.xz, away));
}
