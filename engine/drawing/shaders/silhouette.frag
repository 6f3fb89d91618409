// Hatched: one sees that it is behind, and parts that lie over one another do not add up.
#include "tone.glsl"
in vec4 color;
out vec4 picture;

void main() {
    if (color.a == 0.0 || mod(gl_FragCoord.x + gl_FragCoord.y, 4.0) < 1.0) discard;
#ifdef FINE
    picture = vec4(beforeTone(color.rgb), 1.0);
#else
    picture = vec4(color.rgb, 1.0);
#endif
}
