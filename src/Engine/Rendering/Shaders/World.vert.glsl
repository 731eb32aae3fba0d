layout(location = 0) in vec3 aPosition;
layout(location = 1) in vec3 aNormal;
layout(location = 2) in vec2 aUv;
layout(location = 3) in vec4 aColor;
#ifdef SKINNED
layout(location = 4) in uvec4 aBones;
layout(location = 5) in vec4 aWeights;
#endif

// A pose is three rows of a matrix; a record is the pose of a thing and four numbers of its own. A skinned one goes on
// with its blend shapes and bones.
#ifdef SWARM
uniform samplerBuffer uPoses;
#define row(i) texelFetch(uPoses, i)
#else
layout(std140) uniform Poses { vec4 uRows[1024]; };
#define row(i) uRows[i]
#endif

out vec3 vWorld;
out vec3 vNormal;
out vec2 vUv;
out vec4 vColor;
out vec4 vExtra;

#ifdef SHAPED
uniform samplerBuffer uShapes;
uniform int uVertexCount;
#endif

// VERTEX

void main() {
#ifdef SKINNED
    const int record = 0;
#else
    int record = gl_InstanceID * 4;
#endif
    vec3 position = aPosition;
    vNormal = aNormal;
    vExtra = row(record + 3);
#ifdef SHAPED
    for (int i = 0; i < int(vExtra.x); i++) {
        vec4 shape = row(4 + i);
        int offset = (int(shape.x) * uVertexCount + gl_VertexID) * 2;
        position += texelFetch(uShapes, offset).xyz * shape.y;
        vNormal += texelFetch(uShapes, offset + 1).xyz * shape.y;
    }
#endif
#ifdef SKINNED
    ivec4 bone = ivec4(aBones) * 3 + 4 + int(vExtra.x);
    vec4 row0 = row(bone.x) * aWeights.x + row(bone.y) * aWeights.y + row(bone.z) * aWeights.z + row(bone.w) * aWeights.w;
    vec4 row1 = row(bone.x + 1) * aWeights.x + row(bone.y + 1) * aWeights.y + row(bone.z + 1) * aWeights.z + row(bone.w + 1) * aWeights.w;
    vec4 row2 = row(bone.x + 2) * aWeights.x + row(bone.y + 2) * aWeights.y + row(bone.z + 2) * aWeights.z + row(bone.w + 2) * aWeights.w;
#else
    vec4 row0 = row(record), row1 = row(record + 1), row2 = row(record + 2);
#endif
    vUv = aUv * uMain.xy + uMain.zw;
    vColor = aColor;
#ifdef HAS_VERTEX
    vertex(position, vNormal);
#endif
    vec4 p = vec4(position, 1.0);
    vWorld = vec3(dot(row0, p), dot(row1, p), dot(row2, p));
    // Dividing by the squared scale keeps normals upright on stretched things.
    vec3 squares = row0.xyz * row0.xyz + row1.xyz * row1.xyz + row2.xyz * row2.xyz;
    vec3 n = vNormal / max(squares, vec3(1e-8));
    vNormal = vec3(dot(row0.xyz, n), dot(row1.xyz, n), dot(row2.xyz, n));
    gl_Position = uViewProjection * vec4(vWorld, 1.0);
}
