// Poison around a circle: a wall that smoulders at its edge, and a haze over all ground beyond.
#include "light.glsl"
#include "finish.glsl"
in vec3 at, own;
in vec4 paint;
flat in vec4 numbers;           // the circle's radius
uniform sampler2D grain;
uniform float time;
out vec4 picture;

const vec3 ember = vec3(0.60, 1.15, 0.12), acid = vec3(0.10, 0.55, 0.10);

void main() {
    vec3 daylight = skyColor + groundColor + sunColor * 0.4;
#ifdef GROUND
    float beyond = (length(own.xz) / 100.0 - 1.0) * numbers.x, drifting = paint.a;
    vec2 wind = time * mix(vec2(0.004, 0.002), vec2(0.016, 0.009), drifting);
    float cloud = texture(grain, at.xz / 53.0 + wind).r * 0.6 + texture(grain, at.zx / 19.0 - wind).g * 0.4;
    float rim = exp(-abs(beyond) * (beyond < 0.0 ? 0.9 : 0.35)) * (1.0 - drifting) * (0.25 + 0.6 * cloud);
    float thick = mix(mix(0.45, 0.9, cloud), smoothstep(0.40, 0.72, cloud) * 0.65, drifting) * smoothstep(0.0, mix(1.5, 9.0, drifting), beyond);
    vec3 color = mix(vec3(0.018, 0.045, 0.03), vec3(0.26, 0.36, 0.17), drifting) * daylight;
    picture = finishNear(mix(color, acid, rim), max(thick, rim));
#else
    // Two pictures of the clouds, seen from the sides of the world: no seam runs through the wall.
    float side = own.x * own.x / dot(own.xz, own.xz), foot = paint.a;
    vec2 rise = vec2(0.0, time * -0.05);
    float coarse = mix(texture(grain, at.xy / vec2(41.0, 52.0) + rise).r, texture(grain, at.zy / vec2(41.0, 52.0) + rise).r, side);
    float fine = mix(texture(grain, at.xy / vec2(13.0, 26.0) + rise * 2.3).g, texture(grain, at.zy / vec2(13.0, 26.0) + rise * 2.3).g, side);
    float flame = coarse * 0.6 + fine * 0.5 + foot * 0.55;
    float thick = smoothstep(0.55, 1.05, flame) * smoothstep(0.0, 0.25, foot) * smoothstep(1.0, 0.96, foot);
    float heat = smoothstep(0.65, 1.35, flame * (0.35 + 0.65 * foot));
    vec3 color = mix(vec3(0.05, 0.13, 0.07) * daylight, acid, smoothstep(0.0, 0.45, heat));
    picture = finishNear(mix(color, ember, smoothstep(0.4, 1.0, heat)), thick * 0.88);
#endif
}
