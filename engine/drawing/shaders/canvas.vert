layout(location = 0) in vec2 place;            // in pixels from the upper left corner
layout(location = 1) in vec2 texturePlace;
layout(location = 2) in vec4 pointColor;
layout(location = 3) in float pointLook;
uniform vec2 size, textureSize;
out vec2 uv;
out vec4 color;
flat out float look;

void main() {
    uv = texturePlace / textureSize;
    color = pointColor;
    look = pointLook;
    gl_Position = vec4(place.x * 2.0 / size.x - 1.0, 1.0 - place.y * 2.0 / size.y, 0.0, 1.0);
}
