// A shade over all that one does not see.
in vec2 own;
flat in vec4 paint, numbers;    // angle, range, darkness
flat in vec3 leg;
out vec4 picture;

void main() {
    float beyond = max(dot(leg, vec3(abs(own.x), own.y, 1.0)), (length(own) - numbers.y) * 0.5);
    picture = vec4(0.0, 0.0, 0.0, paint.a * numbers.z * smoothstep(-1.0, 1.0, beyond));
}
