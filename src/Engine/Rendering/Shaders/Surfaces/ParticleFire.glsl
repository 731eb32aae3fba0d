shader Particle/Fire
// Tongues that tear apart as they age; for ice and ghostly flames set other colours.
unlit
two-sided
transparent
value _TintColor 1 1 1 1
value _Core 1 0.80 0.25 1
value _Edge 0.93 0.16 0.02 1
value _Cover 0.55
---
void surface(inout Surface s) {
    vec2 p = vUv * 2.0 - 1.0;
    p.x *= 1.25 + p.y * 0.45;
    float age = vNormal.x;
    float body = max(1.0 - dot(p, p), 0.0);
    vec2 place = vUv * vec2(3.0, 1.8) + vec2(vNormal.y * 37.0, -age * 2.6);
    float tear = noise(place) * 0.6 + noise(place * 2.7) * 0.4;
    float heat = clamp(body * 1.35 - tear * (0.75 + age * 0.9), 0.0, 1.0);
    s.color = mix(toLinear(_Edge.rgb), toLinear(_Core.rgb), smoothstep(0.05, 0.7, heat)) * toLinear(vColor.rgb * _TintColor.rgb) * 1.35;
    s.cover = _Cover;
    s.alpha = smoothstep(0.0, 0.22, heat) * vColor.a * _TintColor.a;
}
