layout(location = 0) in vec3 aPosition;
layout(location = 1) in vec3 aNormal;
layout(location = 2) in vec2 aUv;
layout(location = 3) in vec4 aColor;
#ifdef SKINNED
layout(location = 4) in uvec4 aBones;
layout(location = 5) in vec4 aWeights;
#endif

uniform samplerBuffer uPoses;
uniform int uRecord;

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

// A pose is three rows of a matrix; a record is the pose of the thing and four numbers of its own.
void main() {
    int record = uRecord + gl_InstanceID * 4;
    vec3 position = aPosition;
    vExtra = texelFetch(uPoses, record + 3);
#ifdef SHAPED
    for (int i = 0; i < int(vExtra.x); i++) {
        vec4 shape = texelFetch(uPoses, record + 4 + i);
        position += texelFetch(uShapes, int(shape.x) * uVertexCount + gl_VertexID).xyz * shape.y;
    }
#endif
#ifdef SKINNED
    ivec4 bone = ivec4(aBones) * 3 + record + 4 + int(vExtra.x);
    vec4 row0 = vec4(0), row1 = vec4(0), row2 = vec4(0);
    for (int i = 0; i < 4; i++) {
        if (aWeights[i] == 0.0) break;
        row0 += texelFetch(uPoses, bone[i]) * aWeights[i];
        row1 += texelFetch(uPoses, bone[i] + 1) * aWeights[i];
        row2 += texelFetch(uPoses, bone[i] + 2) * aWeights[i];
    }
#else
    vec4 row0 = texelFetch(uPoses, record);
    vec4 row1 = texelFetch(uPoses, record + 1);
    vec4 row2 = texelFetch(uPoses, record + 2);
#endif
    vNormal = aNormal;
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
