#include "light.glsl"
#include "finish.glsl"
in vec3 at;
in vec4 paint;
uniform sampler2D grain;
uniform float time;
out vec4 picture;

void main() {
    vec2 place = vec2(at.x + at.z, at.y * 1.6);
    float thick = texture(grain, place / 61.0 + time * vec2(0.010, -0.006)).r * 0.6
        + texture(grain, place / 23.0 - time * vec2(0.014, 0.011)).g * 0.4;
    picture = finish(paint.rgb * (skyColor + groundColor + sunColor * 0.4), at - eye, 0.0, paint.a * smoothstep(0.25, 0.7, thick));
}
