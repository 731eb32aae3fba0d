// One triangle over the whole picture, behind everything.
out vec3 vWorld;
out vec3 vNormal;
out vec2 vUv;
out vec4 vColor;
out vec4 vExtra;

void main() {
    vec2 corner = vec2(gl_VertexID == 2 ? 3.0 : -1.0, gl_VertexID == 1 ? 3.0 : -1.0);
    vec4 far = uToWorld * vec4(corner, 1.0, 1.0);
    vWorld = far.xyz / far.w;
    vNormal = vec3(0.0, 1.0, 0.0);
    vUv = corner * 0.5 + 0.5;
    vColor = vec4(1.0);
    vExtra = vec4(0.0);
    gl_Position = vec4(corner, 1.0, 1.0);
}
