uniform sampler2D uPicture;
uniform vec2 uStep;    // along one axis

in vec2 vUv;

out vec4 oColor;

void main() {
    // Taps between two pixels read both at once.
    vec3 sum = texture(uPicture, vUv).rgb * 0.227;
    sum += (texture(uPicture, vUv + uStep * 1.385).rgb + texture(uPicture, vUv - uStep * 1.385).rgb) * 0.316;
    sum += (texture(uPicture, vUv + uStep * 3.231).rgb + texture(uPicture, vUv - uStep * 3.231).rgb) * 0.0705;
    oColor = vec4(sum, 1.0);
}
