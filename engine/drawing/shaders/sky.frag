#include "sky.glsl"
#ifndef FINE
#include "tone.glsl"
#endif
in vec2 at;
out vec4 picture;
uniform vec3 right, up, forward;
uniform float stars, clouds, exposure;

float hash(vec3 p) {
    p = fract(p * 0.3183099 + 0.1) * 17.0;
    return fract(p.x * p.y * p.z * (p.x + p.y + p.z));
}
float noise(vec2 p) {
    vec2 i = floor(p), f = fract(p);
    f = f * f * (3.0 - 2.0 * f);
    float below = mix(hash(vec3(i, 1)), hash(vec3(i + vec2(1, 0), 1)), f.x);
    float above = mix(hash(vec3(i + vec2(0, 1), 1)), hash(vec3(i + vec2(1, 1), 1)), f.x);
    return mix(below, above, f.y);
}

void main() {
    vec2 edge = at * 2.0 - 1.0;
    vec3 way = normalize(forward + right * edge.x + up * edge.y), color = skyAt(way);

    // Long thin clouds, lit from the glow.
    vec2 p = vec2(atan(way.x, way.z) * 3.2, way.y * 26.0);
    float cloud = noise(p) * 0.55 + noise(p * 2.3 + 7.0) * 0.3 + noise(p * vec2(5.0, 4.0)) * 0.15;
    cloud = smoothstep(0.52, 0.82, cloud) * smoothstep(0.015, 0.09, way.y) * smoothstep(0.55, 0.16, way.y);
    float side = max(dot(normalize(vec3(way.x, 0.0, way.z)), glowDirection), 0.0);
    color = mix(color, color * 0.62 + glowColor * (0.2 + 0.75 * pow(side, 3.0)) * exp(-way.y * 3.0), cloud * clouds);

    float star = step(0.9972, hash(floor(way * 170.0))) * smoothstep(0.48, 0.1, length(fract(way * 170.0) - 0.5));
    color += stars * star * smoothstep(0.16, 0.5, way.y);
    color *= exposure;
#ifndef FINE
    color = tone(color);
#endif
    picture = vec4(color, 1.0);
}
