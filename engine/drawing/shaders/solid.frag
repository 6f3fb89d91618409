#include "light.glsl"
#include "shadow.glsl"
#include "finish.glsl"
in vec3 at, shadowAt;
in vec4 paint;
in vec2 textureAt;
#ifdef FINE
in vec3 facing;
flat in float featured;
#else
in vec3 sunlight, rest;
#endif
#ifdef TEXTURED
uniform sampler2D skin;
#endif
#if defined(GROUND) || defined(DISSOLVE)
uniform sampler2D grain;        // repeats; also bends the edges of what is painted on the ground
#endif
#ifdef DISSOLVE
in vec3 own;
flat in vec4 numbers;
#endif
out vec4 picture;

void main() {
    vec4 cover = vec4(1.0);
    float embers = 0.0;
#ifdef DISSOLVE
    vec2 scale = numbers.yz == vec2(0.0) ? vec2(1.0) : numbers.yz;
    float left = texture(grain, (own.xy * 0.06 + own.z * vec2(0.05, 0.03)) * scale).r * 0.9 + 0.05 - numbers.x;
    if (left < 0.0) discard;
    embers = numbers.x > 0.0 ? smoothstep(0.06, 0.0, left) : 0.0;
#endif
#ifdef TEXTURED
#ifdef GROUND
    vec3 grains = texture(grain, at.xz / 19.0).rgb;
    cover = texture(skin, textureAt + (grains.gb - 0.5) * 2.8 / vec2(textureSize(skin, 0)));
    cover.rgb *= 0.82 + grains.r * 0.36;
#else
    cover = texture(skin, textureAt);
#endif
    cover.rgb *= cover.rgb;
#endif
#ifdef GLOW
    picture = finish(paint.rgb * cover.rgb * 4.0, at - eye, 0.7, paint.a);
#else
#ifdef FINE
    vec3 sunlight, rest, normal = normalize(facing);
#ifdef LEAVES
    if (gl_FrontFacing) normal = -normal;           // the world is left-handed: what looks here counts as a back
#endif
    lightAt(at, normal, paint.rgb, featured, sunlight, rest);
#endif
    vec3 light = (sunlight * sunReaches(shadowAt) + rest) * cover.rgb + embers * vec3(4.0, 1.2, 0.2);
    picture = finish(light, at - eye, 0.0, paint.a * cover.a);
#endif
}
