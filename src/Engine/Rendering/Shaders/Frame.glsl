// What all things of one camera share. The layout is that of FrameBlock in the drawing code.
layout(std140) uniform Frame {
    mat4 uViewProjection;
    mat4 uToWorld;         // the other way round
    mat4 uShadow;
    vec4 uCamera;          // place; seconds of game time
    vec4 uSunDirection;    // towards the sun; 1 when it casts shadows
    vec4 uSunColor;
    vec4 uAmbientSky;
    vec4 uAmbientGround;
    vec4 uFog;             // colour; 1 when there is any
    vec4 uRange;           // fog start, 1 / fog length, exposure, size of a texel of the shadow map in metres
    vec4 uWork;            // shadow taps along a side, number of lamps, detail of decorations from 0 to 1
    vec4 uShade;           // tint of the picture's dark parts; saturation
    vec4 uShine;           // tint of its bright parts
    vec4 uLampPlace[4];    // place; 1 / range
    vec4 uLampColor[4];
};
