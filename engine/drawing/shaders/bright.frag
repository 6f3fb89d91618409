// Keeps only the light that is bright enough to bloom.
in vec2 at;
out vec4 picture;
uniform sampler2D source;
void main() {
    vec3 light = min(texture(source, at).rgb, vec3(12.0));
    picture = vec4(light * smoothstep(0.9, 2.2, max(light.r, max(light.g, light.b))), 1.0);
}
