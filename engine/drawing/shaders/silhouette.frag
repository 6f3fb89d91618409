// Hatches the silhouette: it is seen to be behind something, and parts that lie over one another do not add up.
#include "tone.glsl"
in vec4 color;
out vec4 picture;
uniform vec2 aside;             // an outline is too thin to be hatched

// From 0 to 1, spread evenly over each square of 4 x 4 pixels: alpha keeps that share of them.
float rank(ivec2 pixel) {
    ivec2 fine = pixel & 1, coarse = (pixel >> 1) & 1;
    return (float(((fine.x ^ fine.y) * 2 + fine.y) * 4 + (coarse.x ^ coarse.y) * 2 + coarse.y) + 0.5) / 16.0;
}

void main() {
    if (aside == vec2(0.0) && (color.a < rank(ivec2(gl_FragCoord.xy)) || mod(gl_FragCoord.x + gl_FragCoord.y, 4.0) < 1.0)) discard;
#ifdef FINE
    picture = vec4(beforeTone(color.rgb), 1.0);
#else
    picture = vec4(color.rgb, 1.0);
#endif
}
