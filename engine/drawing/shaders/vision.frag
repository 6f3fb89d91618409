// A shade over all that one does not see.
in vec3 own;
in vec4 paint;
flat in vec4 numbers;           // angle, range, darkness
out vec4 picture;

void main() {
    float far = length(own.xz), angle = abs(degrees(atan(own.x, own.z))), open = numbers.x * 0.5;
    float aside = open < 180.0 ? smoothstep(-1.0, 1.0, (angle - open) * radians(1.0) * far) : 0.0;
    picture = vec4(0.0, 0.0, 0.0, paint.a * numbers.z * max(aside, smoothstep(numbers.y - 2.0, numbers.y + 2.0, far)));
}
