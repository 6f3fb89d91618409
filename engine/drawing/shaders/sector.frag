// A sector of a disc with a radius of 10 units, light inside, with a clear rim.
#include "tone.glsl"
in vec2 own;
flat in vec4 paint;
flat in vec3 leg;
out vec4 picture;

void main() {
    float far = length(own), inside = min(-dot(leg, vec3(abs(own.x), own.y, 1.0)), 10.0 - far);
    if (inside < 0.0) discard;
    float opacity = paint.a * (0.12 + 0.016 * far + 0.8 * smoothstep(0.25, 0.05, inside));
#ifdef FINE
    picture = vec4(beforeTone(paint.rgb * 0.76), 1.0) * min(opacity, 1.0);       // full colours are so much light that a trace would veil all
#else
    picture = vec4(paint.rgb, 1.0) * min(opacity, 1.0);
#endif
}
