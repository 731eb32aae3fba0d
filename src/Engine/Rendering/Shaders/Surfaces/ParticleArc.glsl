shader Particle/Arc
// A bolt from the lower to the upper side of its picture, which jumps to another shape many times a second.
unlit
two-sided
transparent
value _TintColor 1 1 1 1
value _Reach 0.28
value _Rate 22
---
float jag(float along, float seed) {
    float cell = floor(along);
    vec2 ends = fract(sin(vec2(cell, cell + 1.0) * 91.7 + seed * 437.3) * 43758.5);
    return mix(ends.x, ends.y, fract(along)) * 2.0 - 1.0;
}

void surface(inout Surface s) {
    float seed = vNormal.y + floor(uCamera.w * _Rate + vNormal.y * 9.0) * 0.173;
    float pinned = sin(vUv.y * 3.14159);
    float way = (jag(vUv.y * 5.0, seed) * 0.7 + jag(vUv.y * 14.0, seed + 0.37) * 0.3) * _Reach * pinned;
    float off = abs((vUv.x - 0.5) - way);
    float core = smoothstep(0.035, 0.0, off);
    float halo = smoothstep(0.16, 0.0, off);
    s.color = mix(toLinear(vColor.rgb * _TintColor.rgb), vec3(1.0), core * core) * (0.8 + core);
    s.cover = 0.6;
    s.alpha = (core + halo * halo * 0.6) * smoothstep(0.0, 0.12, pinned) * vColor.a * _TintColor.a;
}
