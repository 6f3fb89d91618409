// A part of a disc, light inside, with a clear rim.
#include "tone.glsl"
in vec3 own;
in vec4 paint;
flat in vec4 numbers;
out vec4 picture;

void main() {
    float far = length(own.xz) / 10.0, angle = abs(degrees(atan(own.x, own.z))), open = numbers.x * 0.5;
    float aside = open < 180.0 ? (open - angle) * far * 0.17 : 1.0;        // from the nearer leg, in units of a disc of 10
    float inside = min(aside, (1.0 - far) * 10.0);
    if (inside < 0.0) discard;
    float opacity = paint.a * (0.12 + 0.16 * far + 0.8 * smoothstep(0.25, 0.05, inside));
#ifdef FINE
    picture = vec4(beforeTone(sqrt(paint.rgb) * 0.76), 1.0) * min(opacity, 1.0);       // full colours are so much light that a trace would veil all
#else
    picture = vec4(sqrt(paint.rgb), 1.0) * min(opacity, 1.0);
#endif
}
