shader Gondola
// The cabins of a big wheel. Each hangs from one point of it, and stays upright however far the wheel has turned. The normal says
// how far a corner lies from there, in eights of metres.
unlit
no-shadow
---
void surface(inout Surface s) {
    s.color = toLinear(vColor.rgb);
}
---
void vertex(inout vec3 position, inout vec3 normal) {
    vec2 turn = row(gl_InstanceID * 4 + 1).xy;
    position += 8.0 * vec3(dot(normal.xy, turn.yx), dot(normal.xy, vec2(-turn.x, turn.y)), normal.z);
}
