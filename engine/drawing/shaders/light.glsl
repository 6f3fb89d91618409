// What the sun, the sky and the lamps give to a point. Colours are linear light.
uniform vec3 eye, sun, sunColor, skyColor, groundColor, rimColor, spotlight, halo;
#ifdef LAMPS
uniform vec4 lamps[12];         // place and reach; reach 0: a direction, as far as a sun
uniform vec3 lampColors[12];
uniform int lampCount;
#endif

void lightAt(vec3 place, vec3 normal, vec3 color, float featured, out vec3 sunlight, out vec3 rest) {
    float toSun = dot(normal, sun);
#ifdef LEAVES
    toSun = mix(toSun, abs(toSun) * 0.7, 0.5);      // some light shines through them
#endif
    sunlight = color * sunColor * max(toSun, 0.0);
    vec3 light = mix(groundColor, skyColor, normal.y * 0.5 + 0.5);
#if defined(LAMPS) && (defined(FINE) || !defined(GROUND))       // at the low level the ground's picture holds their light
    for (int i = 0; i < lampCount; i++) {
        vec3 way = lamps[i].xyz - place;
        if (lamps[i].w == 0.0) { light += lampColors[i] * max(dot(normal, lamps[i].xyz), 0.0); continue; }
        float far = length(way), left = max(0.0, 1.0 - far / lamps[i].w);
        light += lampColors[i] * left * left / (0.35 + far * far * 0.06) * max(dot(normal, way / far) * 0.85 + 0.15, 0.0);
    }
#endif
    float edge = 1.0 - max(dot(normal, normalize(eye - place)), 0.0);
    rest = color * light + (color + 0.25) * rimColor * edge * edge * edge * (0.35 + 0.65 * max(normal.y, 0.0));
    // Dark clothes gain more than light ones, which would only bleach.
    rest += featured * (color / (color + 0.45) * spotlight * (1.0 - 0.6 * edge) + (color + 0.2) * halo * smoothstep(0.48, 0.85, edge));
}
