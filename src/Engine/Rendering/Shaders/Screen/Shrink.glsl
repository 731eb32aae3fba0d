// A smaller picture in which every pixel of the source counts, up to a quarter of its size.
uniform sampler2D uPicture;
uniform vec2 uStep;    // a quarter of a pixel of the small picture

in vec2 vUv;

out vec4 oColor;

void main() {
    // Between four pixels each tap reads them all.
    vec3 sum = texture(uPicture, vUv + uStep).rgb + texture(uPicture, vUv - uStep).rgb;
    sum += texture(uPicture, vUv + vec2(uStep.x, -uStep.y)).rgb + texture(uPicture, vUv + vec2(-uStep.x, uStep.y)).rgb;
    oColor = vec4(sum * 0.25, 1.0);
}
