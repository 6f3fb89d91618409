#include "finish.glsl"
in vec3 at;
in vec2 textureAt;
in vec4 color;
in float shine;
uniform vec3 eye, spriteLight;      // the light on smoke, which has no sides
uniform sampler2D source;
out vec4 picture;

void main() {
    vec4 cover = texture(source, textureAt);
    vec3 light = cover.rgb * color.rgb;
    float opacity = cover.a * color.a;
    light *= light * (shine > 0.0 ? vec3(shine) : spriteLight);
    picture = finish(light, at - eye, min(shine, 1.0), opacity);
    if (shine > 0.0) picture.a = 0.0;
}
