// From light to what a screen shows.
uniform float exposure;
vec3 tone(vec3 light) {
    light *= exposure;
    return sqrt(clamp(light * (2.51 * light + 0.03) / (light * (2.43 * light + 0.59) + 0.14), 0.0, 1.0));
}
