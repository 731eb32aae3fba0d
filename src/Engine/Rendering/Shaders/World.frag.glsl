in vec3 vWorld;
in vec3 vNormal;
in vec2 vUv;
in vec4 vColor;
in vec4 vExtra;

out vec4 oColor;

uniform sampler2DShadow uShadowMap;

// What a surface function fills in; colours are linear.
struct Surface {
    vec3 color;
    float alpha;
    vec3 normal;
    float gloss;    // strength of the highlight
    float polish;   // its sharpness, 0 to 1
    float rim;      // light that wraps round the silhouette
    vec3 glow;      // the surface's own light
    float cover;    // how much of what lies behind it hides: 1 for things, 0 for pure light
};

vec3 toLinear(vec3 c) {
    return c * (c * (c * 0.305 + 0.682) + 0.0125);
}

vec3 toScreen(vec3 c) {
    // Three roots come within a step of the true curve and cost far less than a power.
    vec3 root2 = sqrt(c), root4 = sqrt(root2), root8 = sqrt(root4);
    return max(0.662 * root2 + 0.684 * root4 - 0.324 * root8 - 0.0225 * c, vec3(0.0));
}

// Textures hold their colour multiplied by alpha, which filters without dark seams.
vec4 picture(sampler2D map, vec2 uv) {
    vec4 c = texture(map, uv);
    return vec4(toLinear(c.rgb / max(c.a, 0.004)), c.a);
}

// Colours below the shoulder stay as they are, so that kits keep their saturation; only highlights are pressed together.
vec3 toneMap(vec3 c) {
    const float shoulder = 0.76;
    float peak = max(c.r, max(c.g, c.b));
    if (peak <= shoulder) return c;
    float pressed = 1.0 - (1.0 - shoulder) * (1.0 - shoulder) / (peak + 1.0 - 2.0 * shoulder);
    c *= pressed / peak;
    return mix(c, vec3(pressed), 1.0 - 1.0 / (0.15 * (peak - pressed) + 1.0));
}

// The mood of the hour: one tint for the shades, one for the lights.
vec3 grade(vec3 c) {
    float light = dot(c, vec3(0.30, 0.59, 0.11));
    return mix(vec3(light), c, uShade.w) * mix(uShade.rgb, uShine.rgb, light);
}

// SURFACE

#ifdef LIT
float sunLight(vec3 normal) {
    if (TAPS == 0.0 || uSunDirection.w * vExtra.w == 0.0) return 1.0;
    float texel = uRange.w;
    float slope = 1.0 - max(dot(normal, uSunDirection.xyz), 0.0);
    vec3 p = (uShadow * vec4(vWorld + normal * texel * (1.0 + 2.0 * slope), 1.0)).xyz;
    vec2 edge = min(p.xy, 1.0 - p.xy);
    float inside = clamp(min(edge.x, edge.y) * 12.0, 0.0, 1.0);
    // The map smooths over two texels by itself, so taps one and a half apart leave no steps.
    float size = 1.5 / float(textureSize(uShadowMap, 0).x);
    float reach = (TAPS - 1.0) * 0.5 * size;
    float light = texture(uShadowMap, vec3(p.xy - reach, p.z));
    float taps = 1.0;
    if (TAPS > 1.0) {
        light += texture(uShadowMap, vec3(p.x + reach, p.y - reach, p.z));
        light += texture(uShadowMap, vec3(p.x - reach, p.y + reach, p.z));
        light += texture(uShadowMap, vec3(p.xy + reach, p.z));
        taps = 4.0;
    }
    // Only where the corners differ is there an edge to soften.
    ONLY_WHERE(TAPS > 2.0 && light > 0.0 && light < 4.0) {
        light = 0.0;
        taps = TAPS * TAPS;
        for (float y = 0.0; y < TAPS; y++)
            for (float x = 0.0; x < TAPS; x++)
                light += texture(uShadowMap, vec3(p.xy - reach + vec2(x, y) * size, p.z));
    }
    return mix(1.0, light / taps, inside * uSunDirection.w);
}

vec3 light(Surface s, vec3 view) {
    vec3 sun = uSunDirection.xyz;
    float towards = dot(s.normal, sun);
    float lit = sunLight(s.normal);
    // The light reaches a little round the edge, which keeps figures soft and readable.
    float diffuse = max((towards + 0.15) / 1.15, 0.0) * min(lit + max(-towards, 0.0), 1.0);
    vec3 ambient = mix(uAmbientGround.rgb, uAmbientSky.rgb, s.normal.y * 0.5 + 0.5);
    vec3 sum = s.color * (ambient + uSunColor.rgb * diffuse);
    float polish = s.polish * s.polish;
    float sharpness = 6.0 + polish * (290.0 + 1180.0 * polish * polish);
    float mirror = dot(s.normal, normalize(view + sun)) - 1.0;
    sum += uSunColor.rgb * (s.gloss * lit * step(0.0, towards) * exp2(sharpness * mirror));
    float edge = 1.0 - max(dot(s.normal, view), 0.0);
    edge *= edge * edge;
    sum += (uAmbientSky.rgb + uSunColor.rgb * lit * 0.25) * (edge * s.rim * (s.normal.y * 0.4 + 0.6)) * (s.color * 0.7 + 0.3);
    for (int i = 0; i < LAMPS; i++) {
        vec3 way = uLampPlace[i].xyz - vWorld;
        float range = length(way) * uLampPlace[i].w;
        float fade = max(1.0 - range * range, 0.0);
        // It fades in softly: what a strong lamp behind somebody grazes is a thin line, not half of his face.
        float facing = fade * max(dot(s.normal, normalize(way)), 0.0);
        sum += s.color * uLampColor[i].rgb * (facing * facing);
    }
    return sum;
}
#endif

void main() {
    vec3 way = uCamera.xyz - vWorld;
    float far = length(way);
    Surface s = Surface(vec3(1.0), 1.0, normalize(vNormal), 0.0, 0.5, 0.0, vec3(0.0), 1.0);
#ifdef TWO_SIDED
    if (!gl_FrontFacing) s.normal = -s.normal;
#endif
    surface(s);
#ifdef CUTOUT
    if (s.alpha < uWork.w) discard;
    float covered = s.alpha;
    s.alpha = 1.0;
#endif
#ifdef LIT
    vec3 color = light(s, way / far) + s.glow;
#else
    vec3 color = s.color + s.glow;
#endif
#ifndef NO_FOG
    if (uFog.w > 0.0) {
        float fog = clamp((far - uRange.x) * uRange.y, 0.0, 1.0);
        color = mix(color, uFog.rgb * s.cover, fog * fog);
    }
#endif
    color = grade(toScreen(toneMap(color * uRange.z)));
    oColor = vec4(color, s.cover) * s.alpha;
#ifdef CUTOUT
    // The card gives a pixel at the edge as many of its samples.
    if (uWork.w < 0.5) oColor.a = covered;
#endif
}
