shader Grask!/Unlit/SpriteRampColor
// Supporters as cards that turn to the camera, all of a stand in one mesh. A vertex holds the place of the fan's feet
// and the card's corner (uv); the normal says when his seat fills, his rhythm and his look, the colour picks shirt,
// skin and hair, and alpha says how light the stands are. Below a half it is a flag, the larger the more there is of it,
// whose uv runs along the cloth and below 0 down the pole. The mesh begins with the front rows: most of the others are hidden, and cost nothing then.
unlit
two-sided
cutout
no-shadow
value _Amount 1
value _Speed 10
value _Cheer 0
value _Hush 0
value _Clap 0
value _Woe 0
value _Looks 10
value _Light 1.2
value _HeroColor 0.83 0.13 0.18 1
value _Color1 0.98 0.76 0.20 1
value _Color2 0.96 0.96 0.97 1
value _Color3 0.13 0.27 0.62 1
value _Color4 0.17 0.19 0.26 1
texture _MainTex clear
---
// 1 where a distance is positive, with an edge as soft as a pixel.
float side(float distance) {
    return clamp(distance / max(fwidth(distance), 1e-4) + 0.5, 0.0, 1.0);
}

void flag(inout Surface s) {
    vec2 p = vExtra.yz, q = abs(p - 0.5);
    // Sash, band, halves, disc, cross, checks: all are worked out, since edges need their neighbours.
    float marks[6] = float[6](side(0.13 - abs(p.y - p.x) * 0.7), side(0.167 - q.x), side(p.y - 0.5), side(0.28 - length(q * vec2(1.5, 1.0))),
        max(side(0.08 - abs(p.x - 0.36)), side(0.12 - q.y)), side(sin(p.x * 12.566) * sin(p.y * 9.425)));
    vec3 ground = vColor.g < 0.7 ? _HeroColor.rgb : _Color2.rgb;
    s.color = mix(toLinear(ground), toLinear(vColor.b < 0.75 ? _Color1.rgb : _Color3.rgb), marks[int(vColor.r * 5.99)]);
    s.color *= (uAmbientSky.rgb + uSunColor.rgb * 0.8) * vExtra.x;
    if (p.x < 0.025) s.color = vec3(0.25, 0.2, 0.15);
    s.alpha = p.y < 0.0 ? step(p.x, 0.025) : 1.0;
}

void fan(inout Surface s) {
    vec4 map = texture(_MainTex, vUv);
    vec3 part = map.rgb / max(map.a, 0.004);
    float club = vColor.r;
    vec3 shirt = club < 0.62 ? _HeroColor.rgb : club < 0.74 ? _Color1.rgb : club < 0.84 ? _Color2.rgb : club < 0.90 ? _Color3.rgb : _Color4.rgb;
    // One in eight has come as he is, but not where they stand in the second colour.
    if ((club < 0.62 || club > 0.74) && fract(club * 53.0) < 0.12) shirt = mix(vec3(0.24, 0.29, 0.38), vec3(0.58, 0.53, 0.48), fract(club * 97.0));
    // Scarves and stripes stay near the shirt, or a full stand becomes a grain of dots.
    vec3 second = mix(shirt, club < 0.62 || club > 0.74 ? _Color1.rgb : _HeroColor.rgb, 0.4);
    vec3 skin = mix(vec3(0.32, 0.18, 0.12), vec3(0.97, 0.77, 0.61), vColor.g);
    vec3 hair = mix(vec3(0.05, 0.04, 0.05), vec3(0.44, 0.29, 0.13), vColor.b * vColor.b);
    vec3 light = part * part;
    // What shines up from the pitch shows their faces.
    s.color = toLinear(shirt) * light.r + toLinear(second) * light.g + toLinear(skin) * light.b * 1.7
        + toLinear(hair) * max(1.0 - part.r - part.g - part.b, 0.0) * 0.7;
    s.color *= (uAmbientSky.rgb + uSunColor.rgb * 0.75) * (0.10 + 1.05 * vExtra.z) * (0.8 + 0.45 * fract(club * 29.0)) * _Light * vColor.a;
    // Air and floodlights between the pitch and the stands keep them behind the play, until they cheer.
    s.color = mix(s.color, uAmbientSky.rgb * 0.42 * vColor.a, 0.16 - 0.10 * _Cheer);
    s.alpha = map.a;
    ONLY_WHERE(vExtra.x > 0.0) {
        vec2 away = (vExtra.yz - vec2(0.5, 0.66)) * vec2(1.0, 1.67);
        float flash = exp(-mix(190.0, 70.0, vExtra.x) * dot(away, away));
        s.color = mix(s.color, vec3(0.7 + 2.3 * vExtra.x), flash);
        s.alpha = max(s.alpha, flash);
    }
}

void surface(inout Surface s) {
    bool isFlag = vColor.a < 0.5;
    ONLY_WHERE(isFlag) flag(s);
    ONLY_WHERE(!isFlag) fan(s);
}
---
float chance(float a, float b) {
    return fract(sin(a * 12.9898 + b * 78.233) * 43758.5453);
}

void vertex(inout vec3 position, inout vec3 normal) {
    float seat = normal.x, phase = normal.y, look = normal.z;
    // Even a poor team has its faithful.
    if (seat >= mix(0.5, 1.0, _Amount) * mix(0.4, 1.0, uWork.z)) {
        position = vec3(0.0);
        return;
    }
    vec2 corner = aUv;
    float time = uCamera.w;
    // Now and then a wave of raised arms runs round the stands. Arms need larger cards, which slow machines are spared.
    float wave = uWork.z < 0.81 ? 0.0 : clamp(sin(dot(position.xz, vec2(0.11, -0.11)) - time * 1.2) * 5.0 - 4.0, 0.0, 1.0);
    float heat = clamp(max(max((_Speed - 10.0) / 25.0, _Cheer), wave), 0.0, 1.0) * (1.0 - 0.8 * max(_Hush, _Woe));
    vec2 eye = normalize(uCamera.xz - position.xz);
    vec2 right = vec2(-eye.y, eye.x);

    if (vColor.a < 0.5) {
        // The pole swings from side to side, the cloth follows in waves.
        float swing = sin(time * (1.4 + heat * 1.6) + phase * 6.2832) * (0.30 + 0.25 * heat);
        float wave = sin(corner.x * 7.0 - time * 7.0 + phase * 20.0) * corner.x;
        vec2 cloth = vec2(corner.x * 1.55 * cos(swing * 0.8), 0.85 + corner.y * 0.98 + wave * 0.09 - corner.x * 0.10) * (1.0 + 3.0 * vColor.a);
        position.xz += right * (cloth.x * cos(swing) + cloth.y * sin(swing));
        position.y += 1.5 + cloth.y * cos(swing) - cloth.x * sin(swing);
        vExtra.xyz = vec3(0.85 + 0.25 * cos(corner.x * 7.0 - time * 7.0 + phase * 20.0), corner);
        return;
    }

    float hop = abs(sin(time * _Speed * 0.36 + phase * 6.2832));
    // Everybody makes up his mind anew every few seconds: watch, clap or throw up the arms.
    float will = chance(phase, floor(time * 0.3 + phase * 7.0));
    float pose = 0.0;
    if (will < 0.10 + heat) pose = hop > 0.6 ? 4.0 : 3.0;
    else if (will < 0.50 + heat) pose = fract(time * (1.7 + phase)) > 0.5 ? 2.0 : 1.0;
    float jump = hop * (pose > 2.5 ? 0.06 + 0.30 * heat : 0.03);
    // A mood takes one after the other: hands on the head, claps in one beat, hands before the mouth or still.
    float nature = chance(phase, look + 3.7);
    if (nature < _Woe) {
        pose = nature < 0.6 ? 5.0 : 0.0;
        jump = -0.05;
    } else if (nature < _Clap) {
        pose = fract(time * 2.0 + phase * 0.09) > 0.4 ? 2.0 : nature < 0.3 ? 3.0 : 1.0;
    } else if (nature < _Hush) {
        pose = nature < 0.4 ? 6.0 : 0.0;
        jump = 0.0;
    }

    // Arms that are down need a smaller card, which spares the air round it.
    if (pose < 2.5 || pose > 5.5) corner = mix(vec2(0.2, 0.1), vec2(0.8, 0.82), corner);
    else corner.y = mix(0.1, 0.965, corner.y);
    position.xz += right * (corner.x - 0.5) * 1.2;
    position.y += corner.y * 2.0 + 0.12 + jump;
    vUv = (vec2(floor(look * _Looks), pose) + corner) / vec2(_Looks, 7.0);
    bool dark = uAmbientSky.r < 0.12;
    float light = step((dark ? 0.998 : 0.9994) - 0.004 * _Cheer, chance(phase + look, floor(time * 9.0)));
    // In the dark people hold up their phones, most of them while the player aims.
    if (dark && nature > 0.95 - 0.14 * _Hush) light = max(light, 0.1);
    vExtra.xyz = vec3(light, corner);
}
