// All colours are multiplied by their opacity. look is 0: plain; 1 + opacity: glass; 3: grey.
in vec2 uv;
in vec4 color;
flat in float look;
uniform sampler2D atlas, scene;
uniform vec2 size;
uniform float hasScene;
out vec4 picture;

void main() {
    vec4 texel = texture(atlas, uv);
    if (look == 0.0) picture = texel * color;
    else if (look > 2.5) picture = vec4(vec3(dot(texel.rgb, vec3(0.3, 0.59, 0.11))) * 0.8, texel.a) * color;
    else {
        vec3 behind = texture(scene, gl_FragCoord.xy / size).rgb * (1.0 - color.a);
        picture = mix(color, vec4(behind + color.rgb, 1.0), hasScene) * texel.a * (look - 1.0);
    }
}
