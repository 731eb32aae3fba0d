shader Ice
// Clear where one looks straight into it, white along its edges, with cracks deep inside. The texture's x tells how far
// the edge of a face is.
transparent
value _Color 0.50 0.80 0.98 1
value _Frost 0.93 0.98 1 1
value _Clear 0.30
value _Cracks 2.6
---
float crack(vec3 p) {
    return smoothstep(0.90, 0.99, 1.0 - abs(lump(p * _Cracks) * 2.0 - 1.0));
}

void surface(inout Surface s) {
    vec3 view = normalize(uCamera.xyz - vWorld);
    float facing = max(dot(s.normal, view), 0.0);
    float rim = pow(1.0 - facing, 3.0);
    float edge = 1.0 - smoothstep(0.0, 0.05 + fwidth(vUv.x) * 1.5, vUv.x);
    float cloud = lump(vWorld * 3.1) * lump(vWorld * 7.7 + 3.0);
    float deep = crack(vWorld - view * 0.12) * 0.7 + crack(vWorld * 1.7 + 9.0) * 0.35;
    float frost = clamp(edge * 0.75 + rim * 0.8 + deep * 0.6 + cloud * 0.45, 0.0, 1.0);
    s.color = mix(toLinear(_Color.rgb), toLinear(_Frost.rgb), frost);
    s.alpha = mix(_Clear, 0.92, frost);
    s.gloss = 1.1;
    s.polish = 0.75;
    s.rim = 0.5;
    s.glow = toLinear(_Color.rgb) * 0.10;
}
