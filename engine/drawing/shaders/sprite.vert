#include "finish.glsl"
layout(location = 0) in vec3 place;
layout(location = 1) in vec2 pointTexture;
layout(location = 2) in vec4 pointColor;
layout(location = 3) in float shine;
uniform mat4 toPicture;
uniform vec3 eye, spriteLight;      // the light on smoke, which has no sides
uniform float groundHeight;
out vec2 textureAt;
out vec4 color;                     // multiplied by its opacity; what shines covers nothing
out float height;                   // above the ground, for smoke

// Sprites lie over each other by the dozen, so all that can be is worked out here and not for each pixel.
void main() {
    textureAt = pointTexture;
    height = shine == 0.0 ? place.y - groundHeight : 1.0;
    gl_Position = toPicture * vec4(place, 1.0);
    if (shine < 0.0) {
#ifdef FINE
        color = vec4(beforeTone(pointColor.rgb), 1.0) * pointColor.a;
#else
        color = vec4(pointColor.rgb, 1.0) * pointColor.a;
#endif
        return;
    }
    color = finish(pointColor.rgb * pointColor.rgb * (shine > 0.0 ? vec3(shine) : spriteLight), place - eye, min(shine, 1.0), pointColor.a);
    if (shine > 0.0) color.a = 0.0;
}
