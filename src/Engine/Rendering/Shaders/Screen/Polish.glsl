// The last touch on the 3D picture, before widgets cover it.
uniform sampler2D uPicture;
uniform sampler2D uGlow;
uniform vec2 uStep;        // one pixel of it
uniform vec2 uSpare;       // the part of it that isn't drawn
uniform float uStrength;   // of the glow
uniform float uSmooth;     // 1 where edges have not been smoothed yet, 0 where they stay

in vec2 vUv;

out vec4 oColor;

float bright(vec3 c) {
    return dot(c, vec3(0.3, 0.6, 0.1));
}

// Blurs a pixel along the edge that runs through it, which rounds off its steps.
vec3 smoothEdge(vec3 here) {
    float right = bright(texture(uPicture, vUv + vec2(uStep.x, 0.0)).rgb);
    float left = bright(texture(uPicture, vUv - vec2(uStep.x, 0.0)).rgb);
    float above = bright(texture(uPicture, vUv + vec2(0.0, uStep.y)).rgb);
    float below = bright(texture(uPicture, vUv - vec2(0.0, uStep.y)).rgb);
    float middle = bright(here);
    float most = max(max(max(right, left), max(above, below)), middle);
    float least = min(min(min(right, left), min(above, below)), middle);
    vec2 slope = vec2(right - left, above - below);
    float steep = max(abs(slope.x), abs(slope.y));
    ONLY_WHERE(most - least > max(0.06, most * 0.14) && steep > 0.02) {
        vec2 along = vec2(-slope.y, slope.x) / steep * uStep;
        vec3 near = texture(uPicture, vUv + along * 0.5).rgb + texture(uPicture, vUv - along * 0.5).rgb;
        vec3 far = texture(uPicture, vUv + along * 1.5).rgb + texture(uPicture, vUv - along * 1.5).rgb;
        here = (near + far) * 0.25;
    }
    return here;
}

void main() {
    vec3 c = texture(uPicture, vUv).rgb;
    if (uSmooth > 0.0) c = mix(c, smoothEdge(c), uSmooth);
    if (uStrength > 0.0) {
        vec3 glow = texture(uGlow, vUv / (1.0 - uSpare)).rgb * uStrength;
        c += glow * (1.0 - c);
    }
    oColor = vec4(c, 1.0);
}
