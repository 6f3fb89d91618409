// The sky's colour in a direction; fog takes it too, so that hills melt into it.
#ifndef SKY
#define SKY
uniform vec3 zenith, horizon, glowColor, glowDirection;
vec3 skyAt(vec3 direction) {
    float up = max(direction.y, 0.0), side = max(dot(normalize(vec3(direction.x, 0.0001, direction.z)), glowDirection), 0.0);
    vec3 color = mix(horizon, zenith, 1.0 - exp(-up * 4.2));
    return color + glowColor * (pow(side, 9.0) * exp(-up * 8.5) + 0.13 * pow(side, 3.0) * exp(-up * 2.6));
}
#endif
