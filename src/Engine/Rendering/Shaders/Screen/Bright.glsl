// What shines: the bright part of the picture, made small.
uniform sampler2D uPicture;
uniform vec2 uStep;    // one pixel of the source

in vec2 vUv;

out vec4 oColor;

void main() {
    vec3 sum = vec3(0.0);
    for (int i = 0; i < 4; i++) {
        vec3 c = texture(uPicture, vUv + uStep * vec2(i % 2 * 2 - 1, i / 2 * 2 - 1)).rgb;
        float peak = max(c.r, max(c.g, c.b));
        sum += c * smoothstep(0.80, 1.0, peak);
    }
    oColor = vec4(sum * 0.25, 1.0);
}
