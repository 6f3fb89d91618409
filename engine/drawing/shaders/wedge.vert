// A flat square around a unit's feet, on which the angle ahead of it is marked.
#include "skinning.glsl"
layout(location = 2) in vec4 pointColor;
layout(location = 9) in vec4 tint;
layout(location = 10) in vec4 materialNumbers;      // the first is the angle
out vec2 own;                   // its place in the square
flat out vec4 paint, numbers;
flat out vec3 leg;              // with (|x|, z, 1) it gives the distance beyond the nearer leg of the angle

void main() {
    float open = radians(materialNumbers.x) * 0.5;
    leg = materialNumbers.x < 360.0 ? vec3(cos(open), -sin(open), 0.0) : vec3(0.0, 0.0, -1.0);
    own = point.xz;
#ifdef INSIDE
    // The square shrinks to what lies within the angle.
    if (leg.x > 0.0) own = vec2(own.x * sin(open), max(own.y, 0.0));
#endif
    numbers = materialNumbers;
    paint = pointColor * tint;
    vec4 p = vec4(own.x, point.y, own.y, 1.0);
    gl_Position = toPicture * vec4(dot(row0, p), dot(row1, p), dot(row2, p), 1.0);
}
