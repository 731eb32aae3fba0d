shader Particle/Orb
// A shell of magic round a ball: it stands just before the ball, turns with it and glows along its veins.
unlit
transparent
value _TintColor 1 1 1 1
value _Skin 0.16 0.03 0.01 1
value _Vein 1 0.62 0.12 1
value _Rim 1 0.35 0.05 1
value _Veins 3.2
value _Shine 0
value _Spin 9
value _Lift 0.13
---
void surface(inout Surface s) {
    vec2 p = vUv * 2.0 - 1.0;
    float r = dot(p, p);
    vec3 n = vec3(p, sqrt(max(1.0 - r, 0.0)));
    float turn = uCamera.w * _Spin;
    vec3 q = vec3(n.x, n.y * cos(turn) - n.z * sin(turn), n.y * sin(turn) + n.z * cos(turn));
    float ridge = 1.0 - abs(lump(q * _Veins + 7.0) * 2.0 - 1.0);
    ridge *= 1.0 - 0.5 * abs(lump(q * _Veins * 2.3) * 2.0 - 1.0);
    float vein = smoothstep(0.62, 0.95, ridge);
    float edge = pow(1.0 - n.z, 2.0);
    // Light from above, mirrored in bands as polished metal does.
    float band = smoothstep(0.1, 0.5, n.y) * 0.7 + smoothstep(0.75, 0.95, dot(n, normalize(vec3(-0.35, 0.75, 0.6)))) * 1.6 - smoothstep(0.0, -0.5, n.y) * 0.35;
    s.color = toLinear(_Skin.rgb) * (1.0 + band * _Shine) + toLinear(_Vein.rgb) * vein * 1.6 + toLinear(_Rim.rgb) * edge * 1.3;
    s.color *= toLinear(vColor.rgb * _TintColor.rgb);
    float blur = fwidth(r) + 0.02;
    s.alpha = smoothstep(1.0, 1.0 - blur * 2.0, r) * mix(_Skin.a, 1.0, max(vein, edge)) * vColor.a * _TintColor.a;
}
---
void vertex(inout vec3 position, inout vec3 normal) {
    position += normalize(uCamera.xyz - position) * _Lift;
}
