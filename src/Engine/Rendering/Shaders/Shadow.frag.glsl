in vec2 vUv;
in vec4 vColor;
in vec4 vExtra;
in vec3 vWorld;
in vec3 vNormal;

struct Surface {
    vec3 color;
    float alpha;
    vec3 normal;
    float gloss;
    float polish;
    float rim;
    vec3 glow;
    float cover;
};

#ifdef CUTOUT
vec3 toLinear(vec3 c) {
    return c;
}

vec4 picture(sampler2D map, vec2 uv) {
    return texture(map, uv);
}

// SURFACE
#endif

void main() {
#ifdef CUTOUT
    Surface s = Surface(vec3(1.0), 1.0, vec3(0.0), 0.0, 0.0, 0.0, vec3(0.0), 1.0);
    surface(s);
    if (s.alpha < 0.5) discard;
#endif
}
