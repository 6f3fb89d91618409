// Darkens all that lies outside the player's view.
in vec2 own;
flat in vec4 paint, numbers;    // angle, range, darkness
flat in vec3 leg;
out vec4 picture;

void main() {
    float beyond = max(dot(leg, vec3(abs(own.x), own.y, 1.0)), (length(own) - numbers.y) * 0.5);
    float shade = paint.a * numbers.z * smoothstep(-1.0, 1.0, beyond);
#ifdef FINE
    shade = 1.0 - pow(1.0 - shade, 2.2);        // it covers light, which the screen shows by its root
#endif
    picture = vec4(0.0, 0.0, 0.0, shade);
}
