shader Sky
// From the horizon up, with clouds where there are any and the sun at its own place, which floodlights need not share.
unlit
no-shadow
value _Top 0.18 0.48 0.84 1
value _Horizon 0.81 0.90 0.96 1
value _SunColor 1 0.95 0.84 1
value _SunTurn 0
value _SunHeight 45
value _SunPower 1
value _Cloud 1 1 1 1
value _CloudShade 0.66 0.74 0.86 1
value _Cover 0
---
float clouds(vec2 p) {
    return noise(p) * 0.5 + noise(p * 2.1 + 3.7) * 0.27 + noise(p * 4.3 + 9.1) * 0.15 + noise(p * 8.9) * 0.08;
}

void surface(inout Surface s) {
    vec3 way = normalize(vWorld - uCamera.xyz);
    float height = max(way.y, 0.0);
    vec2 angle = radians(vec2(_SunTurn, _SunHeight));
    vec3 toSun = vec3(sin(angle.x) * cos(angle.y), sin(angle.y), cos(angle.x) * cos(angle.y));
    float sun = max(dot(way, toSun), 0.0);

    vec3 glow = toLinear(_SunColor.rgb) * _SunPower;
    s.color = mix(toLinear(_Horizon.rgb), toLinear(_Top.rgb), pow(height, 0.55));
    // A low sun colours the air far to its sides.
    s.color = mix(s.color, glow, 0.55 * pow(sun, 5.0) * exp(-height * 5.0) * step(0.01, _SunPower));
    s.color += glow * (pow(sun, 900.0) * 2.0 + pow(sun, 40.0) * 0.18);
    // The plainest picture does without clouds.
    float share = smoothstep(0.25, 0.45, uWork.z);
    if (_Cover <= 0.0 || share == 0.0) return;

    vec2 place = way.xz / (height + 0.16) * vec2(0.75, 1.5) + uCamera.w * 0.004;
    float thick = clouds(place);
    float cover = smoothstep(1.0 - _Cover, 1.25 - _Cover, thick) * smoothstep(0.0, 0.10, height);
    // Where the cloud gets thinner towards the sun, light reaches it.
    float lit = clamp(0.55 + (thick - clouds(place + normalize(toSun.xz + 0.001) * 0.22)) * 2.6 + 0.5 * pow(sun, 6.0), 0.0, 1.0);
    vec3 cloud = mix(toLinear(_CloudShade.rgb), toLinear(_Cloud.rgb), lit);
    s.color = mix(s.color, cloud, cover * share * 0.92);
}
