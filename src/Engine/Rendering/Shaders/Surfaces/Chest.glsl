shader Chest
// Planks and polished metal. What is made of which the texture's first coordinate tells.
value _Color 0.68 0.35 0.13 1
value _Metal 1 0.74 0.16 1
---
void surface(inout Surface s) {
    vec3 p = vExtra.xyz;
    vec3 face = abs(normalize(cross(dFdx(p), dFdy(p))));
    bool isLid = mod(vUv.x + 0.5, 2.0) > 1.0;
    // Where the hinge is.
    const float rim = 0.01, deep = 0.105;
    if (isLid) {
        // As if it were shut.
        const float sine = 0.97385, cosine = -0.22720;
        vec2 way = p.yz - vec2(rim, deep);
        p.yz = vec2(rim + way.x * cosine + way.y * sine, deep - way.x * sine + way.y * cosine);
    }
    // Planks lie along the front and round the vault; those of the ends lie flat.
    bool isEnd = face.x > 0.7;
    float along = isEnd ? p.z : p.x;
    float across = isLid && !isEnd ? atan(p.z, p.y - rim) * 0.1 : p.y - rim;
    float shade = vColor.r;

    if (vUv.x < 1.5) {
        const float plank = 0.0425;
        float row = floor(across / plank), place = fract(across / plank);
        float chance = fract(sin(row * 12.9898 + (isEnd ? 4.1 : 0.0)) * 43758.5453);
        // The grain runs along, round a knot here and there.
        float wave = across * 520.0 + 2.2 * sin(along * 21.0 + chance * 40.0) + 1.1 * sin(along * 47.0 + row * 3.0);
        float grain = 0.5 + 0.5 * sin(wave), fine = 0.5 + 0.5 * sin(wave * 2.7 + along * 9.0);
        float seam = min(place, 1.0 - place) * plank;
        float soft = fwidth(across) + 0.0003;
        s.color = toLinear(_Color.rgb) * (0.82 + 0.4 * chance) * (0.72 + 0.34 * grain + 0.14 * fine);
        s.color *= mix(0.2, 1.0, smoothstep(0.0008, 0.0012 + soft, seam));
        // The upper edge of each plank catches the light.
        s.color *= 1.0 + 0.5 * smoothstep(0.0045, 0.002, (1.0 - place) * plank);
        s.color *= shade;
        s.gloss = 0.18;
        s.polish = 0.45;
        s.rim = 0.2;
        return;
    }

    vec3 metal = toLinear(_Metal.rgb);
    // Nails hold the bands.
    vec2 nail = vec2(abs(p.x) - 0.095, abs(fract(across / 0.044) - 0.5) * 0.044);
    float head = length(nail);
    vec3 n = s.normal;
    if (!isEnd) n = normalize(n + vec3(sign(p.x) * nail.x, (fract(across / 0.044) - 0.5) * 0.044, 0.0) * 160.0 * step(head, 0.0065));
    vec3 view = normalize(uCamera.xyz - vWorld);
    vec3 seen = reflect(-view, n);
    s.color = metal * 0.35 * shade;
    // It mirrors a bright room above a dark floor, and where it is flat a slanting gleam.
    float gleam = smoothstep(0.3, 0.5, sin((p.y + p.x * 0.7 + p.z * 0.4) * 42.0));
    s.glow = shade * (metal * (1.0 + 0.35 * gleam) * mix(vec3(0.42, 0.29, 0.22), vec3(1.05), smoothstep(-0.75, 0.3, seen.y)) + vec3(1.0, 0.9, 0.65) * 0.5 * smoothstep(0.22, 0.0, abs(seen.y - 0.25)));
    s.glow *= isEnd ? 1.0 : mix(0.35, 1.0, smoothstep(0.0062, 0.0075, head) + step(head, 0.0062));
    // The keyhole.
    float hole = min(length(p.xy - vec2(0.0, -0.026)) - 0.0065, max(abs(p.x) - 0.003, abs(p.y + 0.037) - 0.012));
    float open = vUv.x < 2.5 && p.z < -0.12 ? smoothstep(0.0006, -0.0006, hole) : 0.0;
    s.color *= 1.0 - open;
    s.glow *= 1.0 - 0.95 * open;
    s.gloss = 0.8 - 0.8 * open;
    s.polish = 0.7;
    s.rim = 0.3;
}
---
void vertex(inout vec3 position, inout vec3 normal) {
    vExtra.xyz = position;
}
