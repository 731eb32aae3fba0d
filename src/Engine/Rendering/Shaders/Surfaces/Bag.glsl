shader Bag
// A kit bag under a lamp of its own. What is hidden in it shines through the zip, and blows leave dents.
unlit
value _Color 0.2 0.45 0.95 1
value _Trim 0.07 0.10 0.22 1
// Of zip, rivets and buckles.
value _Metal 0.76 0.81 0.90 1
// 1 makes it of quilted leather, with pockets, buckles and corners of metal.
value _Fine 0
// The light inside: its colour, and its strength as alpha.
value _Light 1 1 1 0
// 1 once an open bag has come to rest, 0 while it is closed.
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

float plate(vec2 p, vec2 size, float corner) {
    vec2 q = abs(p) - size + corner;
    return length(max(q, 0.0)) + min(max(q.x, q.y), 0.0) - corner;
}

struct Cloth {
    vec3 color;
    vec3 normal;
    float metal;
};

// Sews a plate with round edges on, which shades what is below it.
void sew(vec2 p, vec2 size, float corner, vec3 color, float metal, vec3 ground, inout Cloth c) {
    float d = plate(p, size, corner);
    vec2 slope = vec2(plate(p + vec2(0.0005, 0.0), size, corner), plate(p + vec2(0.0, 0.0005), size, corner)) - d;
    float soft = fwidth(d), on = smoothstep(soft, -soft, d);
    c.color *= 1.0 - 0.6 * smoothstep(0.010, 0.0, d);
    c.color = mix(c.color, color, on);
    c.metal = mix(c.metal, metal, on);
    c.normal = normalize(mix(c.normal, ground + vec3(slope * 2000.0, 0.0) * 0.8 * smoothstep(-0.006, 0.0, d), on));
}

float tooth(float along) {
    return smoothstep(0.15, 0.3, abs(fract(along * 110.0) - 0.5));
}

void surface(inout Surface s) {
    vec3 p = vExtra.xyz;
    vec3 n = s.normal;
    float soft = fwidth(p.y) + 0.0004;
    vec3 cloth = toLinear(_Color.rgb), trim = toLinear(_Trim.rgb);
    vec3 leather = mix(trim, cloth, 0.14);
    vec3 color = cloth;
    vec3 metal = toLinear(_Metal.rgb);
    float polish = 0.0;
    float shine = mix(0.12, 0.45, _Fine);
    // The way to the rim of an open bag, seen from above: what lies within is its lining.
    float ring = plate(p.xz, vec2(0.2, 0.096), 0.07);

    if (vUv.x < 0.5) {
        if (_Fine > 0.5) {
            vec2 diamond = fract(vec2(p.x + p.y, p.x - p.y) * 15.0) - 0.5;
            float seam = 0.5 - max(abs(diamond.x), abs(diamond.y));
            // Each pad is round down into its seam.
            float pad = smoothstep(0.0, 0.13, seam);
            n = normalize(n + vec3(diamond.x + diamond.y, diamond.x - diamond.y, 0.0) * 0.6 * pad);
            color *= mix(0.35, 1.0, pad);
            shine *= pad;
        }
        // A white band runs round the bag, with a star on both sides; straps hold the handles.
        vec2 badge = vec2(p.x, p.y - 0.145);
        float disc = length(badge);
        float band = smoothstep(soft, -soft, abs(badge.y) - 0.031);
        // Quilting would break where the stiff badge rises, so leather lies round it.
        band = max(band, _Fine * smoothstep(soft, -soft, disc - 0.093));
        shine = mix(shine, 0.12, band);
        color = mix(color, mix(vec3(0.86, 0.89, 0.95), leather, _Fine), band);
        // Each ends in a round tab below its handle.
        float tab = length(vec2(abs(p.x) - 0.105, max(p.y - 0.222, 0.0)));
        float strap = smoothstep(soft, -soft, tab - 0.0165);
        color = mix(color, leather, strap);
        float stitch = smoothstep(soft, -soft, abs(tab - 0.013) - 0.0009) * step(0.45, fract(p.y * 90.0));
        color = mix(color, cloth * 1.2 + 0.1, stitch);
        float rim = smoothstep(soft, -soft, disc - 0.073), field = smoothstep(soft, -soft, disc - 0.066), emblem = smoothstep(soft, -soft, star(badge, 0.052));
        color = mix(color, mix(trim, metal, _Fine), rim);
        color = mix(color, mix(vec3(0.92, 0.94, 0.98), trim, _Fine), field);
        color = mix(color, mix(cloth, metal, _Fine), emblem);
        // The sole is made of something tougher, and so are the corners.
        color = mix(color, trim, smoothstep(0.034, 0.030, p.y));
        if (_Fine > 0.5) {
            n = normalize(mix(n, s.normal, max(max(band, strap), rim)));
            // The star has ten facets.
            const float part = 0.62831853;
            float facet = (floor(atan(badge.x, badge.y) / part) + 0.5) * part;
            n = normalize(n + vec3(sin(facet), cos(facet), 0.0) * 0.5 * emblem);
            Cloth c = Cloth(color, n, rim - field + emblem);
            vec2 side = vec2(abs(p.x), p.y);
            sew(side - vec2(0.186, 0.112), vec2(0.046, 0.066), 0.018, cloth, 0.0, s.normal, c);
            sew(side - vec2(0.186, 0.160), vec2(0.050, 0.026), 0.014, leather, 0.0, s.normal, c);
            sew(side - vec2(0.186, 0.146), vec2(0.009), 0.009, metal, 1.0, s.normal, c);
            sew(side - vec2(0.105, 0.078), vec2(0.023, 0.016), 0.006, metal, 1.0, s.normal, c);
            sew(side - vec2(0.105, 0.078), vec2(0.015, 0.009), 0.003, leather, 0.0, s.normal, c);
            sew(side - vec2(0.270, 0.0), vec2(0.062, 0.048), 0.03, metal, 1.0, s.normal, c);
            color = c.color;
            n = c.normal;
            polish = c.metal;
        }
        // The zip: two strips of darker cloth with teeth between them.
        float zip = abs(p.z);
        color = mix(color, trim, (1.0 - _Open) * smoothstep(soft, -soft, length(vec2(zip, max(0.295 - p.y, 0.0))) - 0.028));
        color = mix(color, metal, (1.0 - _Open) * smoothstep(0.30, 0.315, p.y) * smoothstep(soft, 0.0, zip - 0.003) * tooth(p.x));
        // Handles that have fallen shade the cloth they lie on.
        vec2 loop = pow(max(vec2(abs(p.x) / 0.105, (0.235 - p.y) / 0.19), 0.0), vec2(2.5));
        color *= 1.0 - 0.55 * _Open * smoothstep(0.45, 0.08, abs(pow(loop.x + loop.y, 0.4) - 1.0)) * smoothstep(0.262, 0.222, p.y);
    } else if (vUv.x < 1.5) {
        // The padded grip ends square to the handle and shades it there.
        float grip = dot(vec2(abs(p.x) - 0.074, p.y - 0.416), vec2(-0.49, 0.87));
        color = mix(leather * mix(1.0, 0.6, smoothstep(-0.012, 0.0, grip)), cloth * 0.8, smoothstep(-soft, soft, grip));
        // A rivet goes through each end.
        polish = smoothstep(soft, -soft, length(vec2(abs(p.x) - 0.105, p.y - 0.237)) - 0.0075);
        color = mix(color, metal, polish);
        shine = 0.3;
    } else if (vUv.x < 2.5) {
        // Flat as the tab is, one broad gleam lies across it.
        color = metal * 0.8;
        n = normalize(n + vec3(0.0, 0.5 * sin((p.y + p.x * 0.6) * 60.0), 0.0));
        polish = 1.0;
    } else {
        // Half of the zip runs along the inside of the rim.
        color = mix(color, metal, smoothstep(soft, -soft, abs(ring + 0.0095) - 0.0022) * tooth(abs(p.x) > 0.17 ? p.z : p.x));
    }

    // One lamp above, a little in front; the stage gives back the bag's own colour.
    vec3 view = vec3(0.0, 0.0, -1.0);
    vec3 lamp = normalize(vec3(-0.24, 0.75, -0.64));
    // Of a handle that has fallen one sees the side that was turned to the bag and in its shade.
    float hidden = vUv.x > 0.5 && vUv.x < 1.5 ? mix(vColor.r, 1.0, _Open) : vColor.r;
    float lit = max((dot(n, lamp) + 0.22) / 1.22, 0.0);
    vec3 sum = color * ((0.16 + 0.22 * cloth) * (0.75 - 0.25 * n.y) + vec3(1.42, 1.32, 1.16) * lit * lit) * hidden;
    float mirror = max(dot(n, normalize(lamp + view)), 0.0);
    sum += vec3(1.0, 0.93, 0.8) * shine * pow(mirror, 26.0) * hidden;
    // Metal mirrors a bright room above a dark floor.
    vec3 seen = reflect(-view, n);
    sum = mix(sum, color * mix(0.4, 1.5, smoothstep(-0.7, 0.5, seen.y)) + vec3(1.0, 0.93, 0.8) * (0.35 * smoothstep(0.2, 0.0, abs(seen.y - 0.12)) + pow(mirror, 40.0)), polish * mix(1.0, hidden, 0.5));
    float edge = 1.0 - max(dot(n, view), 0.0);
    edge *= edge * edge;
    sum += (0.25 * color + 0.25 * cloth * color) * edge * hidden;

    // The light inside finds its way through the closed zip, over the handles that still stand and, when it is strong, through the cloth.
    vec3 inner = toLinear(_Light.rgb) * _Light.a;
    sum += inner * color * 0.6 * smoothstep(0.10, 0.40, p.y) * (1.0 - _Open) * (0.35 + 1.6 * max(n.y, 0.0) + edge);
    if (vUv.x < 0.5) {
        float slit = smoothstep(0.012, 0.002, abs(p.z)) * smoothstep(0.30, 0.335, p.y) * (1.0 - _Open);
        sum += (inner * 3.2 + _Light.a * 0.7) * slit * smoothstep(0.215, 0.17, abs(p.x));
        sum += inner * color * 0.25 * exp(-dot(p.xy - vec2(0.0, 0.2), p.xy - vec2(0.0, 0.2)) * 26.0);
    }

    // The lining, of red velvet in the finest bag, glows from the ground upwards.
    if (vUv.x < 0.5 && _Open > 0.0 && ring < -0.004 && p.y > 0.045) {
        float depth = smoothstep(0.0, 0.12, 0.302 + 0.3 * p.z - p.y);
        vec3 lining = mix(cloth, vec3(0.16, 0.006, 0.015), _Fine);
        sum = lining * mix(0.30, 0.10, depth) + (lining * (0.6 + 0.8 * _Light.a) + inner * mix(0.5, 0.25, _Fine)) * depth * exp(-p.x * p.x * 30.0);
    }
    s.color = sum;
}
---
void dent(vec4 blow, inout vec3 position, inout vec3 normal) {
    const float width = 0.0085;
    vec3 way = position - blow.xyz;
    // The sole stays on the ground, and the badge is stiff.
    float depth = blow.w * exp(-dot(way, way) / width) * smoothstep(0.03, 0.15, position.y) * smoothstep(0.08, 0.13, length(position.xy - vec2(0.0, 0.145)));
    position += normalize(vec3(-blow.x * 0.6, 0.02, -sign(blow.z))) * depth;
    normal -= way * (2.0 / width * depth);
}

void vertex(inout vec3 position, inout vec3 normal) {
    vExtra.xyz = position;
    if (aUv.x < 0.5 || aUv.x > 1.5) {
        dent(_Dent1, position, normal);
        dent(_Dent2, position, normal);
        dent(_Dent3, position, normal);
    }
    // The handles fall to both sides.
    if (aUv.x > 0.5 && aUv.x < 1.5) {
        float side = sign(position.z), turn = _Open * 3.0;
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
