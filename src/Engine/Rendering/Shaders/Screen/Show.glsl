// A picture as it is.
uniform sampler2D uPicture;
uniform float uShare;

in vec2 vUv;

out vec4 oColor;

void main() {
    oColor = vec4(texture(uPicture, vUv).rgb, 1.0) * uShare;
}
