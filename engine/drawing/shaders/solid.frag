#include "tone.glsl"
in vec3 sunlight, rest;
out vec4 picture;

void main() {
    picture = vec4(tone(sunlight + rest), 1.0);
}
