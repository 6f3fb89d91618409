#include "skinning.glsl"
void main() {
    vec3 place, normal;
    stand(place, normal);
}
