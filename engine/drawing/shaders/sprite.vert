layout(location = 0) in vec3 place;
layout(location = 1) in vec2 pointTexture;
layout(location = 2) in vec4 pointColor;
layout(location = 3) in float pointShine;
uniform mat4 toPicture;
out vec3 at;
out vec2 textureAt;
out vec4 color;
out float shine;

void main() {
    at = place;
    textureAt = pointTexture;
    color = pointColor;
    shine = pointShine;
    gl_Position = toPicture * vec4(place, 1.0);
}
