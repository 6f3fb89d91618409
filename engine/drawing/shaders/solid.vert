#include "skinning.glsl"
#include "light.glsl"
layout(location = 2) in vec4 pointColor;        // the roots of linear light; how much of the tint the point takes
layout(location = 3) in vec2 pointTexture;
layout(location = 9) in vec4 tint;
layout(location = 10) in vec4 materialNumbers;
layout(location = 13) in float isFeatured;
uniform mat4 toShadow;
out vec3 at, shadowAt;
out vec4 paint;
out vec2 textureAt;
out vec3 own;                   // its place in the mesh
flat out vec4 numbers;
#ifdef FINE
out vec3 facing;
flat out float featured;
#else
out vec3 sunlight, rest;
#endif

void main() {
    vec3 normal;
    stand(at, normal);
#ifdef FINE
    float lift = 0.06;
#else
    float lift = 0.06 + 1.1 * max(0.0, 0.5 - dot(normal, sun));        // the map is coarse: its teeth show where the sun grazes a roof
#endif
    shadowAt = (toShadow * vec4(at + normal * lift, 1.0)).xyz;
    textureAt = pointTexture;
    own = point;
    numbers = materialNumbers;
#ifdef CLEAR
    paint = vec4(pointColor.rgb * tint.rgb, pointColor.a * tint.a);
#else
    paint = vec4(pointColor.rgb * mix(vec3(1.0), tint.rgb, pointColor.a), tint.a);
#endif
    paint.rgb *= paint.rgb;
#ifdef FINE
    facing = normal;
    featured = isFeatured;
#else
    lightAt(at, normal, paint.rgb, isFeatured, sunlight, rest);
#endif
}
