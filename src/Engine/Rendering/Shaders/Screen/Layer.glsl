// A finished picture laid over another.
uniform sampler2D uPicture;
uniform float uAlpha;

in vec2 vUv;

out vec4 oColor;

void main() {
    oColor = texture(uPicture, vUv) * uAlpha;
}
