// Adds the bloom, and maps light to the colours of a screen.
#include "tone.glsl"
in vec2 at;
out vec4 picture;
uniform sampler2D source, bloom;
uniform float vignette, bloomShare;
void main() {
    vec4 light = texture(source, at);
    vec2 off = at - 0.5;
    vec3 glow = texture(bloom, at).rgb * bloomShare;
    picture = vec4(tone(light.rgb + glow) * (1.0 - vignette * dot(off, off) * 1.6), min(1.0, light.a + dot(glow, vec3(0.3))));
}
