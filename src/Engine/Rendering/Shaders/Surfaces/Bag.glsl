shader Bag
// A kit bag under a lamp of its own. What is hidden in it shines through the zip, and blows leave dents.
unlit
value _Color 0.2 0.45 0.95 1
value _Trim 0.07 0.10 0.22 1
// The light inside: its colour, and its strength as alpha.
value _Light 1 1 1 0
// How far the zip is torn open, 0 to 1.
value _Open 0
// Where the cloth was hit, and how deep it gave way.
value _Dent1 0 0 0 0
value _Dent2 0 0 0 0
value _Dent3 0 0 0 0
---
float star(vec2 p, float size) {
    float turn = atan(p.x, p.y);
    float part = 6.2831853 / 5.0;
    turn = abs(mod(turn + part * 0.5, part) - part * 0.5);
    vec2 q = length(p) * vec2(sin(turn), cos(turn));
    // The edge runs from a point of the star to the notch beside it.
    vec2 tip = vec2(0.0, size), notch = size * 0.52 * vec2(sin(part * 0.5), cos(part * 0.5));
    vec2 edge = notch - tip;
    return dot(q - tip, normalize(vec2(-edge.y, edge.x)));
}

void surface(inout Surface s) {
    vec3 p = vExtra.xyz;
    vec3 n = s.normal;
    float soft = fwidth(p.y) + 0.0004;
    vec3 cloth = toLinear(_Color.rgb), trim = toLinear(_Trim.rgb);
    vec3 color = cloth;
    float shine = 0.12;

    if (vUv.x < 0.5) {
        // A white band runs round the bag, with a star on both sides; straps hold the handles.
        float band = smoothstep(soft, -soft, abs(p.y - 0.145) - 0.031);
        color = mix(color, vec3(0.86, 0.89, 0.95), band);
        float strap = smoothstep(soft, -soft, abs(abs(p.x) - 0.105) - 0.0165);
        color = mix(color, trim, strap * step(p.y, 0.30));
        float stitch = smoothstep(soft, -soft, abs(abs(abs(p.x) - 0.105) - 0.013) - 0.0009) * step(0.45, fract(p.y * 90.0));
        color = mix(color, cloth * 1.2 + 0.1, stitch * step(p.y, 0.30));
        vec2 badge = vec2(p.x, p.y - 0.145);
        float disc = length(badge);
        color = mix(color, trim, smoothstep(soft, -soft, disc - 0.073));
        color = mix(color, vec3(0.92, 0.94, 0.98), smoothstep(soft, -soft, disc - 0.066));
        color = mix(color, cloth, smoothstep(soft, -soft, star(badge, 0.052)));
        // The sole is made of something tougher, and so are the corners.
        color = mix(color, trim, smoothstep(0.034, 0.030, p.y));
        // The zip: a strip of darker cloth with teeth.
        float top = smoothstep(0.315, 0.33, p.y);
        float zip = abs(p.z);
        color = mix(color, trim, top * smoothstep(0.016 + soft, 0.016, zip));
        float tooth = step(0.5, fract(p.x * 130.0));
        color = mix(color, vec3(0.55, 0.60, 0.68), top * smoothstep(0.006 + soft, 0.006, zip) * tooth);
    } else if (vUv.x < 1.5) {
        color = mix(trim, cloth * 0.8, smoothstep(0.415, 0.425, p.y));
        shine = 0.3;
    } else {
        color = vec3(0.95, 0.72, 0.25);
        shine = 1.2;
    }

    // Inside it is dark.
    float mouth = vUv.x < 0.5 ? _Open * smoothstep(0.30, 0.325, p.y) * smoothstep(0.024, 0.018, abs(p.z)) * smoothstep(0.205, 0.185, abs(p.x)) : 0.0;
    color = mix(color, trim * 0.12, mouth);

    // One lamp above, a little in front; the stage gives back the bag's own colour.
    vec3 view = vec3(0.0, 0.0, -1.0);
    vec3 lamp = normalize(vec3(-0.22, 0.80, -0.56));
    float hidden = vColor.r;
    float lit = max((dot(n, lamp) + 0.22) / 1.22, 0.0);
    vec3 sum = color * ((0.16 + 0.22 * cloth) * (0.75 - 0.25 * n.y) + vec3(1.42, 1.32, 1.16) * lit * lit) * hidden;
    float mirror = max(dot(n, normalize(lamp + view)), 0.0);
    sum += vec3(1.0, 0.93, 0.8) * shine * pow(mirror, 26.0) * hidden * (1.0 - mouth);
    float edge = 1.0 - max(dot(n, view), 0.0);
    edge *= edge * edge;
    sum += (0.10 + 0.4 * cloth) * edge * hidden * (1.0 - mouth);

    // The light inside finds its way through the zip, over the handles and, when it is strong, through the cloth.
    vec3 inner = toLinear(_Light.rgb) * _Light.a;
    float height = smoothstep(0.10, 0.40, p.y);
    sum += inner * (color * 0.5 + 0.10) * height * (0.35 + 1.6 * max(n.y, 0.0) + edge) * (1.0 - mouth);
    if (vUv.x < 0.5) {
        float deep = max(1.0 - abs(p.z) / 0.022, 0.0);
        float slit = mix(smoothstep(0.012, 0.002, abs(p.z)), deep * deep * deep * 0.8, _Open) * smoothstep(0.30, 0.335, p.y);
        sum += (inner * 3.2 + _Light.a * 0.7) * slit * smoothstep(0.215, 0.17, abs(p.x));
        sum += inner * (cloth * 0.25 + 0.03) * exp(-dot(p.xy - vec2(0.0, 0.2), p.xy - vec2(0.0, 0.2)) * 26.0);
    }
    s.color = sum;
}
---
void dent(vec4 blow, inout vec3 position, inout vec3 normal) {
    const float width = 0.0085;
    vec3 way = position - blow.xyz;
    float depth = blow.w * exp(-dot(way, way) / width);
    position += normalize(vec3(-blow.x * 0.6, 0.02, -sign(blow.z))) * depth;
    normal -= way * (2.0 / width * depth);
}

void vertex(inout vec3 position, inout vec3 normal) {
    vExtra.xyz = position;
    float top = smoothstep(0.20, 0.345, position.y) * step(aUv.x, 0.5);
    float along = 1.0 - min(position.x * position.x / 0.044, 1.0);
    float lip = clamp(position.z / 0.02, -1.0, 1.0);
    float open = _Open * top * along;
    if (aUv.x < 0.5) {
        dent(_Dent1, position, normal);
        dent(_Dent2, position, normal);
        dent(_Dent3, position, normal);
    }
    position.z += lip * open * 0.075;
    // The front gives way further, so one looks in.
    position.y -= open * (0.018 + 0.035 * max(-lip, 0.0) + 0.09 * (1.0 - abs(lip)));
    // The handles fall to both sides.
    if (aUv.x > 0.5 && aUv.x < 1.5) {
        float side = sign(position.z), turn = _Open * 2.9;
        mat2 fall = mat2(cos(turn), sin(turn), -sin(turn), cos(turn));
        vec2 hinge = vec2(0.235, 0.128);
        position.yz = hinge + fall * (vec2(position.y, position.z * side) - hinge) * (1.0 - 0.25 * _Open);
        normal.yz = fall * vec2(normal.y, normal.z * side);
        position.z *= side;
        normal.z *= side;
    }
    normal = normalize(normal);
    // It makes room for what comes out.
    position *= 1.0 - 0.18 * _Open;
}
