#include "place.glsl"
#include "light.glsl"
layout(location = 2) in vec4 pointColor;        // the roots of linear light; how much of the tint the point takes
layout(location = 9) in vec4 tint;
out vec3 sunlight, rest;

void main() {
    vec3 place, normal;
    stand(place, normal);
    vec3 color = pointColor.rgb * mix(vec3(1.0), tint.rgb, pointColor.a);
    lightAt(place, normalize(normal), color * color, sunlight, rest);
}
