// How much of the sun reaches a point.
#ifdef SHADOW
uniform sampler2DShadow shadowMap;
uniform vec2 shadowTexel;       // the size of one, and how dark shadows are
float look(vec3 place, float x, float y) { return texture(shadowMap, vec3(place.xy + vec2(x, y) * shadowTexel.x, place.z)); }

float sunReaches(vec3 place) {
    vec2 edge = abs(place.xy - 0.5);
    if (max(edge.x, edge.y) > 0.498) return 1.0;
#ifdef FINE
    float light = (look(place, -0.6, -1.5) + look(place, 1.5, -0.6) + look(place, 0.6, 1.5) + look(place, -1.5, 0.6)
        + look(place, -2.1, -1.9) + look(place, 1.9, -2.1) + look(place, 2.1, 1.9) + look(place, -1.9, 2.1)) * 0.125;
#else
    float light = texture(shadowMap, place);
#endif
    return mix(1.0, light, shadowTexel.y);
}
#else
float sunReaches(vec3 place) { return 1.0; }
#endif
