layout(location = 0) in vec2 aPosition;
layout(location = 1) in vec2 aUv;
layout(location = 2) in vec4 aColor;
layout(location = 3) in uvec4 aStyle;
layout(location = 4) in vec4 aEdge;

uniform mat4 uPlace;    // from the canvas to the picture
uniform vec4 uTint;

// First, so that its parts stay together: the quick way of a processor that draws would mix them up.
out vec4 vColor;
out vec2 vPosition;
out vec2 vUv;
out vec4 vEdge;
flat out uvec4 vStyle;

void main() {
    vPosition = aPosition;
    vUv = aUv;
    vColor = aColor * uTint;
#ifdef FLAT
    vColor.rgb *= vColor.a;
#endif
    vEdge = aEdge * uTint;
    vStyle = aStyle;
    gl_Position = uPlace * vec4(aPosition, 0.0, 1.0);
}
