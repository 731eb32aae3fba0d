// The light boards behind the goal as the ground mirrors them; Board.glsl says which strip each of them shows.
value _BoardLine 0
value _BoardStart -28
value _Strips 8
value _Seconds 9
texture _Boards white
---
// Their light for a look along "way", and how high above the ground it comes from.
vec3 boards(vec3 way, out float height) {
    float far = (_BoardLine - vWorld.z) / max(way.z, 0.01);
    height = -way.y * far;
    float x = vWorld.x + way.x * far;
    if (way.z < 0.01 || abs(x) > -_BoardStart) return vec3(0.0);
    float board = floor((x - _BoardStart) / 8.0);
    float strip = mod(floor(uCamera.w / _Seconds) * 2.0 + board * 3.0, _Strips);
    vec3 light = toLinear(textureLod(_Boards, vec2(fract((x - _BoardStart) / 8.0), 1.0 - (strip + 0.5) / _Strips), 5.5).rgb);
    // Behind the goal they are dark.
    return light * smoothstep(4.0, 11.0, abs(x));
}
