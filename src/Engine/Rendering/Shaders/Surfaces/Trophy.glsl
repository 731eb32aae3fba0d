shader Trophy
// Gold and dark lacquer in a photographer's studio. The texture's first coordinate tells what is made of which: polished gold, lacquer, pale gold.
---
void surface(inout Surface s) {
    float shade = max(vColor.r, max(vColor.g, vColor.b));
    vec3 view = normalize(uCamera.xyz - vWorld);
    vec3 seen = reflect(-view, s.normal);
    // A wide soft lamp stands at the left, a narrow one at the right, and a dark screen between them; the floor is dark, too.
    float lamp = smoothstep(0.3, 0.18, abs(seen.x + 0.62)) * smoothstep(-0.75, -0.35, seen.y);
    float strip = smoothstep(0.1, 0.05, abs(seen.x - 0.8)) * smoothstep(-0.75, -0.35, seen.y);
    float screen = smoothstep(0.5, 0.0, abs(seen.x - 0.42));
    float room = smoothstep(-1.0, 0.7, seen.y);
    float edge = pow(1.0 - max(dot(s.normal, view), 0.0), 3.0);
    s.polish = 0.75;
    if (vUv.x == 1.0) {
        s.color = toLinear(vColor.rgb);
        s.glow = vec3(0.35, 0.5, 0.9) * shade * (0.2 * lamp + 0.25 * strip + 0.2 * edge);
        s.gloss = 0.3;
        return;
    }
    float bright = vUv.x == 2.0 ? 0.78 + 0.5 * dot(s.normal, vec3(-0.6, 0.75, -0.28)) : 0.22 + 0.55 * room - 0.2 * screen + 0.5 * lamp + 0.6 * strip + 0.2 * edge;
    // Where it mirrors the dark it is as red as copper, and a lamp in it nearly white.
    bright *= shade * shade;
    s.color = vec3(0.0);
    s.glow = mix(vec3(0.16, 0.04, 0.0), vec3(0.95, 0.42, 0.02), smoothstep(0.0, 0.55, bright));
    s.glow = mix(s.glow, vec3(1.0, 0.78, 0.22), smoothstep(0.5, 0.9, bright));
    s.glow = mix(s.glow, vec3(1.0, 0.96, 0.74), smoothstep(0.85, 1.15, bright));
    s.gloss = 0.5;
}
