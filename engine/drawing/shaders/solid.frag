#include "light.glsl"
#include "shadow.glsl"
#include "finish.glsl"
in vec3 at, shadowAt;
in vec4 paint;
in vec2 textureAt;
#ifdef FINE
in vec3 facing;
#else
in vec3 sunlight, rest;
#endif
#ifdef TEXTURED
uniform sampler2D skin;
#endif
out vec4 picture;

void main() {
    vec4 cover = vec4(1.0);
#ifdef TEXTURED
    cover = texture(skin, textureAt);
    cover.rgb *= cover.rgb;
#endif
#ifdef GLOW
    picture = finish(paint.rgb * cover.rgb * 4.0, at - eye, 0.7, paint.a);
#else
#ifdef FINE
    vec3 sunlight, rest, normal = normalize(facing);
#ifdef LEAVES
    if (!gl_FrontFacing) normal = -normal;
#endif
    lightAt(at, normal, paint.rgb, sunlight, rest);
#endif
    picture = finish((sunlight * sunReaches(shadowAt) + rest) * cover.rgb, at - eye, 0.0, paint.a * cover.a);
#endif
}
