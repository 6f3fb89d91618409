#include "place.glsl"
layout(location = 12) in vec4 silhouette;
out vec4 color;

void main() {
    vec3 place, normal;
    stand(place, normal);
    color = silhouette;
}
