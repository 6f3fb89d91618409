in vec2 textureAt;
in vec4 color;
in float height;
uniform sampler2D source;
out vec4 picture;

void main() {
    vec4 shape = texture(source, textureAt);
#ifdef FINE
    float light = shape.r * shape.r;
#else
    float light = shape.r * 0.75 + 0.25;        // about what is left of the shading in the screen's colours
#endif
    // Smoke grows thin where it touches the ground, or one would see its flat sprites end there.
    float cover = height > -1.0 ? shape.a * clamp(height * 1.6 + 0.1, 0.0, 1.0) : shape.a;
    picture = vec4(color.rgb * light, color.a) * cover;
}
