// From light to what a screen shows.
vec3 tone(vec3 light) {
    return sqrt(clamp(light * (2.51 * light + 0.03) / (light * (2.43 * light + 0.59) + 0.14), 0.0, 1.0));
}

// The light that is shown as this colour; full colours a little less, or they would dazzle.
vec3 beforeTone(vec3 shown) {
    vec3 y = min(shown * shown, 0.85), a = 2.51 - 2.43 * y, b = 0.03 - 0.59 * y;
    return (sqrt(b * b + 0.56 * a * y) - b) / (2.0 * a);
}
