shader Particle/Confetti
// Scraps of paper, coins, splinters: flat things that catch the light as they turn.
unlit
two-sided
transparent
value _TintColor 1 1 1 1
texture _MainTex white
---
void surface(inout Surface s) {
    vec3 facing = normalize(cross(dFdx(vWorld), dFdy(vWorld)));
    vec4 map = picture(_MainTex, vUv);
    s.color = map.rgb * toLinear(vColor.rgb * _TintColor.rgb) * (0.45 + 0.75 * abs(dot(facing, uSunDirection.xyz)));
    s.alpha = map.a * vColor.a * _TintColor.a;
}
