shader ShirtNumber
// A number of one or two digits on the back of a shirt, as a second material over the cloth. The texture has the digits
// side by side. _Place is the middle in the shirt's texture, and the width and height of a digit.
transparent
value _Color 1 1 1 1
value _Number 0
value _Place 0.75 0.665 0.15 0.27
texture _MainTex clear
---
// Blank from the edge of the digit's field on.
vec4 digit(float value, vec2 at) {
    at = clamp(at + 0.5, 0.03, 0.97);
    return texture(_MainTex, vec2((value + at.x) * 0.1, at.y));
}

void surface(inout Surface s) {
    vec2 at = (vUv - _Place.xy) / _Place.zw;
    float tens = floor(_Number / 10.0);
    vec2 aside = vec2(tens > 0.0 ? 0.45 : 0.0, 0.0);
    vec4 map = digit(mod(_Number, 10.0), at - aside);
    if (tens > 0.0) map = max(map, digit(tens, at + aside));
    s.color = toLinear(_Color.rgb) * map.r;
    s.alpha = map.a * _Color.a;
}
