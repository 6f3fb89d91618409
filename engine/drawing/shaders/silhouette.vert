#include "place.glsl"
layout(location = 12) in vec4 silhouette;
uniform vec3 eye;
out vec4 color;

void main() {
    vec3 place, normal;
    stand(place, normal);
    gl_Position = toPicture * vec4(place + normalize(eye - place) * 0.5, 1.0);      // soles on a floor and feet in grass are not hidden
    color = silhouette;
    // Nothing is hidden by the floor or the grass that it stands in.
    gl_Position = toPicture * vec4(place + normalize(eye - place) * 0.6, 1.0);
}
