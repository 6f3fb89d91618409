#include "skinning.glsl"
layout(location = 12) in vec4 silhouette;
uniform vec3 eye;
uniform vec2 aside;            // for outlines
out vec4 color;

void main() {
    vec3 place, normal;
    stand(place, normal);
    color = silhouette;
    // Nothing is hidden by the floor or the grass that it stands in.
    gl_Position = toPicture * vec4(place + normalize(eye - place) * 0.6, 1.0);
    gl_Position.xy += aside * gl_Position.w;
}
