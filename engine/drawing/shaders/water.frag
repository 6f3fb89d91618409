#include "light.glsl"
#include "sky.glsl"
#include "shadow.glsl"
#include "finish.glsl"
in vec3 at, shadowAt;
in vec4 paint;
uniform sampler2D grain;
uniform float time;
out vec4 picture;

void main() {
    vec2 a = texture(grain, at.xz / 23.0 + time * vec2(0.011, 0.006)).gb, b = texture(grain, at.zx / 17.0 - time * vec2(0.008, 0.010)).gb;
    float wave = a.x + b.y - 1.0, shallow = paint.a;
    float foam = smoothstep(0.08, 0.0, abs(shallow - 0.75 - wave * 0.25)) * 0.5 + smoothstep(0.9, 1.0, shallow + wave * 0.15);
    vec3 normal = normalize(vec3(a.y - 0.5, 2.5, b.x - 0.5)), way = normalize(at - eye), mirrored = reflect(way, normal);
    vec3 color = paint.rgb * (1.0 + shallow + wave * 1.1) + foam * 0.25;
    vec3 light = color * (skyColor + sunColor * max(sun.y, 0.0) * sunReaches(shadowAt));
    float clearness = 0.02 + 0.98 * pow(1.0 - max(dot(-way, normal), 0.0), 5.0);
    light = mix(light, skyAt(vec3(mirrored.x, abs(mirrored.y), mirrored.z)), clearness);
    light += sunColor * pow(max(dot(mirrored, sun), 0.0), 200.0) * 1.5;
    picture = finish(light, at - eye, 0.0, 1.0);
}
