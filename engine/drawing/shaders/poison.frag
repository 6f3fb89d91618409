// Poison around a circle: a wall that smoulders at its edge, and a haze that creeps over all ground beyond.
#include "light.glsl"
#include "finish.glsl"
in vec3 at, own;
in vec4 paint;
flat in vec4 numbers;           // the circle's radius
uniform sampler2D grain;
uniform float time;
out vec4 picture;

void main() {
    vec3 glow = vec3(0.30, 0.95, 0.08), smoke = vec3(0.035, 0.10, 0.045) * (skyColor + sunColor * 0.3);
#ifdef GROUND
    float beyond = (length(own.xz) / 100.0 - 1.0) * numbers.x;
    float cloud = texture(grain, at.xz / 47.0 + time * vec2(0.011, 0.007)).r * 0.6 + texture(grain, at.zx / 19.0 - time * vec2(0.013, 0.009)).g * 0.4;
    float rim = exp(-beyond * 0.45) * (0.35 + cloud);
    float thick = mix(0.35, 0.8, smoothstep(0.3, 0.7, cloud)) * smoothstep(0.0, 1.5, beyond);
    picture = finish(mix(smoke, glow * 0.8, rim), at - eye, rim, max(thick, rim * 0.9));
#else
    // Two pictures of the clouds, seen from the sides of the world: no seam runs through the wall.
    vec2 side = own.xz / length(own.xz);
    vec2 rise = vec2(0.0, time * -0.055);
    float coarse = mix(texture(grain, at.xy / vec2(31.0, 40.0) + rise).r, texture(grain, at.zy / vec2(31.0, 40.0) + rise).r, side.x * side.x);
    float fine = mix(texture(grain, at.xy / vec2(9.0, 17.0) + rise * 2.2).g, texture(grain, at.zy / vec2(9.0, 17.0) + rise * 2.2).g, side.x * side.x);
    float foot = paint.a, thick = smoothstep(0.75 - foot * 0.6, 1.15 - foot * 0.5, coarse * 0.6 + fine * 0.5);
    float heat = pow(foot, 4.0);
    picture = finish(mix(smoke * 1.6, glow, heat * (0.4 + fine)), at - eye, heat, thick * foot * 0.85);
#endif
}
