in vec2 vPosition;
in vec2 vUv;
in vec4 vColor;
in vec4 vEdge;
flat in uvec4 vStyle;    // kind, reach, blur

uniform sampler2D uMap;
uniform vec4 uClip;      // the visible area's lower left and upper right corner
uniform vec4 uFade;      // 1 / width of its soft edges there

out vec4 oColor;

vec4 distanceColor(float distance) {
    float reach = 0.5 - float(vStyle.y) / 512.0;
    float sharp = fwidth(distance) * 0.7;
    float soft = sharp + float(vStyle.z) / 512.0;
    float inside = smoothstep(0.5 - sharp, 0.5 + sharp, distance);
    float covered = vStyle.y == 0u && vStyle.z == 0u ? inside : smoothstep(reach - soft, reach + soft, distance);
    vec4 fill = vec4(vColor.rgb, 1.0) * vColor.a;
    vec4 edge = vec4(vEdge.rgb, 1.0) * vEdge.a;
    return mix(edge * covered, fill, inside);
}

// Under the pointer colours get brighter, and white, which can't, takes the light's own colour.
vec3 lit(vec4 map) {
    float white = min(min(map.r, map.g), map.b);
    return min(map.rgb * (1.0 + 0.5 * vEdge.a), map.a) * mix(vec3(1.0), vEdge.rgb, vEdge.a * white);
}

void main() {
    vec4 map = texture(uMap, vUv);
    if (vStyle.x == 3u) oColor = distanceColor(map.a);
    else {
        if (vStyle.x == 2u) map.rgb = vec3(dot(map.rgb, vec3(0.3, 0.59, 0.11)));
        map.rgb = lit(map);
        oColor = map * vec4(vColor.rgb * vColor.a, vColor.a);
        if (vStyle.x == 1u) oColor.a = 0.0;
    }
    vec2 inside = clamp(min((vPosition - uClip.xy) * uFade.xy, (uClip.zw - vPosition) * uFade.zw), 0.0, 1.0);
    oColor *= inside.x * inside.y;
}
