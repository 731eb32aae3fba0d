shader Board
// Light boards that show every other strip of their picture, one after the other and all at once. The uv runs from 0 to 1
// over a board; its whole part is the strip to begin with. The vertices' colour dims them.
unlit
value _Strips 8
value _Seconds 9
value _Power 1
texture _MainTex white
---
void surface(inout Surface s) {
    float board = floor(vUv.x + 0.0001);
    vec2 place = vec2(vUv.x - board, clamp(vUv.y, 0.004, 0.996));
    float turn = uCamera.w / _Seconds;
    float slide = smoothstep(0.93, 1.0, fract(turn));
    float strip = floor(turn) * 2.0 + board;
    if (place.y < slide) strip += 2.0;
    place.y = fract(place.y - slide);
    vec2 uv = vec2(place.x, 1.0 - (mod(strip, _Strips) + 1.0 - clamp(place.y, 0.01, 0.99)) / _Strips);
    // The gradients of the jumps would pick far too small a copy.
    vec2 dx = dFdx(vUv) / vec2(1.0, _Strips), dy = dFdy(vUv) / vec2(1.0, _Strips);
    vec3 picture = toLinear(textureGrad(_MainTex, uv, dx, dy).rgb), dimmed = toLinear(vColor.rgb);
    // White boards are dimmed most: behind the goal they would outshine its posts.
    picture /= 1.0 + 2.5 * (1.0 - dimmed.g) * dot(picture, vec3(0.3, 0.6, 0.1));
    s.color = picture * dimmed * _Power;
    vec2 dots = vUv * vec2(256.0, 32.0);
    float near = clamp(1.5 - 3.0 * max(fwidth(dots.x), fwidth(dots.y)), 0.0, 1.0);
    vec2 dot_ = abs(fract(dots) - 0.5);
    s.color *= 1.0 - near * 0.6 * smoothstep(0.25, 0.5, max(dot_.x, dot_.y));
}
