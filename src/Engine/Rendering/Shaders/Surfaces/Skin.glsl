shader Skin
// Skin of a tone, with hair of a colour. The texture holds what a face adds to them, 0.6 for nothing; hair lies where its
// alpha is low.
value _Tone 0.88 0.65 0.49 1
value _Hair 0.18 0.12 0.08 1
value _Gloss 0.07
value _Polish 0.32
value _Rim 0.35
texture _MainTex white
---
void surface(inout Surface s) {
    vec4 map = texture(_MainTex, vUv);
    vec3 own = map.rgb / max(map.a, 0.004);
    float hair = clamp((1.0 - map.a) / 0.75, 0.0, 1.0);
    // From afar lashes and the creases beside them would run into dark rings round the eyes, like spectacles.
    // What counts is the size of a pixel on him, however aslant his skin is seen and however large he stands among widgets: the
    // normal of who is shown larger is shorter. Limbs lie in the lower part of the texture.
    vec3 view = normalize(uCamera.xyz - vWorld);
    float pixel = length(cross(dFdx(vWorld), view)) * length(vNormal);
    float far = vUv.y < 0.28 ? 0.0 : clamp(pixel * 288.0 - 0.3, 0.0, 1.0);
    hair *= mix(1.0, smoothstep(0.1, 0.8, hair), far);
    own = mix(own, max(own, 0.5), far * (1.0 - hair));
    s.color = toLinear(mix(_Tone.rgb, _Hair.rgb, hair) * own / 0.6) * toLinear(mix(vColor.rgb, vec3(1.0), 0.8 * far));
    // Nor can lids, nose and lips be told apart there: shaded one by one they would be specks.
    s.normal = normalize(s.normal + 2.0 * far * far * view);
    // Dark skin shows its form by what it mirrors: brow, nose, cheeks and chin are lighter where they face the camera.
    float deep = clamp(1.2 - 2.0 * dot(_Tone.rgb, vec3(0.30, 0.59, 0.11)), 0.0, 1.0);
    float front = max(dot(s.normal, view), 0.0);
    s.color *= 1.0 + 1.9 * deep * front * front * front;
    s.gloss = _Gloss * (1.0 - 0.7 * hair);
    s.polish = _Polish;
    s.rim = _Rim;
    // Light that went in beside the shadow's edge comes out red.
    float edge = dot(s.normal, uSunDirection.xyz) - 0.05;
    s.glow = s.color * uSunColor.rgb * vec3(0.16, 0.035, 0.015) * ((1.0 - hair) * exp2(-18.0 * edge * edge));
}
