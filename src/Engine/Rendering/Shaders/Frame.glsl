// What all things of one camera share. The layout is that of FrameBlock in the drawing code.
layout(std140) uniform Frame {
    mat4 uViewProjection;
    mat4 uToWorld;         // the other way round
    mat4 uShadow;
    vec4 uCamera;          // place; seconds of game time
    vec4 uSunDirection;    // towards the sun; how dark its shadows are, 0 to 1
    vec4 uSunColor;
    vec4 uAmbientSky;
    vec4 uAmbientGround;
    vec4 uFog;             // colour; 1 when there is any
    vec4 uRange;           // fog start, 1 / fog length, exposure, size of a texel of the shadow map in metres
    vec4 uWork;            // shadow taps along a side, number of lamps, detail of decorations from 0 to 1, least alpha of what is cut out
    vec4 uShade;           // tint of the picture's dark parts; saturation
    vec4 uShine;           // tint of its bright parts
    vec4 uLampPlace[4];    // place; 1 / range
    vec4 uLampColor[4];
};

// Soft lumps in space, 0 to 1: veins, cracks, clouds.
float lump(vec3 p) {
    vec3 cell = floor(p);
    vec3 part = fract(p);
    part *= part * (3.0 - 2.0 * part);
    vec4 near = fract(sin(vec4(0.0, 1.0, 57.0, 58.0) + dot(cell, vec3(1.0, 57.0, 113.0))) * 43758.5);
    vec4 far = fract(sin(vec4(113.0, 114.0, 170.0, 171.0) + dot(cell, vec3(1.0, 57.0, 113.0))) * 43758.5);
    vec4 mixed = mix(near, far, part.z);
    return mix(mix(mixed.x, mixed.y, part.x), mix(mixed.z, mixed.w, part.x), part.y);
}

// The same on a plane.
float noise(vec2 p) {
    vec2 cell = floor(p);
    vec2 part = fract(p);
    part *= part * (3.0 - 2.0 * part);
    vec4 corners = fract(sin(vec4(0.0, 1.0, 57.0, 58.0) + dot(cell, vec2(1.0, 57.0))) * 43758.5453);
    return mix(mix(corners.x, corners.y, part.x), mix(corners.z, corners.w, part.x), part.y);
}
