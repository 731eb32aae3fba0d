// A picture as it is, which most of a screen consists of: a processor that draws is much quicker with this than with anything longer.
in vec2 vUv;
in vec4 vColor;    // multiplied by its alpha

uniform sampler2D uMap;

out vec4 oColor;

void main() {
    oColor = texture(uMap, vUv) * vColor;
}
