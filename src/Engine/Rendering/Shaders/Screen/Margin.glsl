// The quiet ground beside the upright picture in a wide window: mown stripes by night.
uniform vec4 uPicture;    // centre and half size in pixels

out vec4 oColor;

void main() {
    vec2 away = abs(gl_FragCoord.xy - uPicture.xy) - uPicture.zw;
    float distance = max(away.x, away.y) / max(uPicture.z, uPicture.w);
    float stripe = step(0.5, fract((gl_FragCoord.x + gl_FragCoord.y * 0.35) / (uPicture.w * 0.22)));
    vec3 color = mix(vec3(0.055, 0.130, 0.165), vec3(0.012, 0.030, 0.055), clamp(distance * 0.9, 0.0, 1.0));
    color *= 1.0 + 0.10 * stripe;
    color *= 1.0 - 0.45 * exp(-distance * 38.0);
    oColor = vec4(color, 1.0);
}
