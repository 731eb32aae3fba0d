shader Particle/Confetti
// Scraps of paper that catch the light as they turn.
unlit
two-sided
transparent
value _TintColor 1 1 1 1
---
void surface(inout Surface s) {
    vec3 facing = normalize(cross(dFdx(vWorld), dFdy(vWorld)));
    s.color = toLinear(vColor.rgb * _TintColor.rgb) * (0.45 + 0.75 * abs(dot(facing, uSunDirection.xyz)));
    s.alpha = vColor.a * _TintColor.a;
}
