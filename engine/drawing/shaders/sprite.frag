#include "finish.glsl"
in vec3 at;
in vec2 textureAt;
in vec4 color;
in float shine;
uniform vec3 eye, spriteLight;      // the light on smoke, which has no sides
uniform float groundHeight;
uniform sampler2D source;
out vec4 picture;

void main() {
    vec4 cover = texture(source, textureAt) * color;
    if (shine < 0.0) {
#ifdef FINE
        cover.rgb = beforeTone(cover.rgb);
#endif
        picture = vec4(cover.rgb, 1.0) * cover.a;
        return;
    }
    // Smoke grows thin where it touches the ground, or one would see its flat pictures end there.
    float height = at.y - groundHeight;
    if (shine == 0.0 && height > -1.0) cover.a *= clamp(height * 1.6 + 0.1, 0.0, 1.0);
    picture = finish(cover.rgb * cover.rgb * (shine > 0.0 ? vec3(shine) : spriteLight), at - eye, min(shine, 1.0), cover.a);
    if (shine > 0.0) picture.a = 0.0;
}
