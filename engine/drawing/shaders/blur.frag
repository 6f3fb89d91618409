// One direction of a soft blur.
in vec2 at;
out vec4 picture;
uniform sampler2D source;
uniform vec2 along;
void main() {
    picture = texture(source, at) * 0.227027
        + (texture(source, at + along * 1.384615) + texture(source, at - along * 1.384615)) * 0.316216
        + (texture(source, at + along * 3.230769) + texture(source, at - along * 3.230769)) * 0.070270;
}
