shader Eyes
// Eyeballs, teeth and tongue in one picture, whose upper left quarter is the eye from the front. From afar a large iris
// would look like a dark lens: there it shrinks, and the white shows on both sides.
texture _MainTex white
---
void surface(inout Surface s) {
    vec2 fromPupil = vUv - vec2(0.25, 0.75);
    float radius = length(fromPupil);
    // 1 where the whole eye is about ten pixels wide.
    float far = clamp(fwidth(vUv.x) * 30.0 - 0.4, 0.0, 1.0);
    vec2 shown = fromPupil * min(1.0 + 0.6 * far, 0.17 / max(radius, 0.001));
    s.color = picture(_MainTex, radius < 0.17 ? shown + vec2(0.25, 0.75) : vUv).rgb * toLinear(mix(vColor.rgb, vec3(1.0), far));
    float white = smoothstep(0.09, 0.13, length(shown));
    s.color *= mix(1.0, mix(0.25, 1.2, white), far * step(radius, 0.24));
    s.gloss = 0.5;
    s.polish = 0.9;
    s.rim = 0.0;
}
