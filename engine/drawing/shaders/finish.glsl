// What a lit point becomes in the picture: behind fog, and at the low level already in the screen's colours.
#ifdef FOG
#include "sky.glsl"
uniform vec2 fog;               // from where on, how much in each unit
#endif
#include "tone.glsl"
uniform float exposure;

vec4 finishNear(vec3 light, float opacity) {
    light *= exposure;
#ifndef FINE
    light = tone(light);
#endif
    return vec4(light, 1.0) * opacity;
}

vec4 finish(vec3 light, vec3 way, float shine, float opacity) {
#ifdef FOG
    float hidden = 1.0 - exp(-max(length(way) - fog.x, 0.0) * fog.y);
    light = mix(light, skyAt(normalize(vec3(way.x, 0.05, way.z))) * 0.8, hidden * (1.0 - shine));
#endif
    return finishNear(light, opacity);
}
