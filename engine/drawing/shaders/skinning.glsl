// Where a point of a mesh stands: moved as a whole, or skinned by its bones.
layout(location = 0) in vec3 point;
layout(location = 1) in vec3 pointNormal;
layout(location = 6) in vec4 row0;
layout(location = 7) in vec4 row1;
layout(location = 8) in vec4 row2;
uniform mat4 toPicture;
uniform float time;
#ifdef SKINNED
layout(location = 4) in vec4 joints;
layout(location = 5) in vec4 weights;
layout(location = 11) in float firstBone;
uniform sampler2D bones;        // three texels for each bone
vec4 boneRow(int i) { return texelFetch(bones, ivec2(i & 1023, i >> 10), 0); }
#endif

void stand(out vec3 place, out vec3 normal) {
    vec4 x = row0, y = row1, z = row2;
#ifdef SKINNED
    x = y = z = vec4(0.0);
#ifdef FINE
    const int most = 4;
    vec4 share = weights;
#else
    const int most = 2;
    vec4 share = weights / max(weights.x + weights.y, 0.01);
#endif
    for (int i = 0; i < most; i++) {
        int at = int(firstBone) + int(joints[i]) * 3;
        x += boneRow(at) * share[i];
        y += boneRow(at + 1) * share[i];
        z += boneRow(at + 2) * share[i];
    }
#endif
    vec4 p = vec4(point, 1.0);
    place = vec3(dot(x, p), dot(y, p), dot(z, p));
    normal = normalize(vec3(dot(x.xyz, pointNormal), dot(y.xyz, pointNormal), dot(z.xyz, pointNormal)));
#ifdef LEAVES
    float sway = sin(time * 1.4 + place.x * 0.31 + place.z * 0.23) + 0.5 * sin(time * 3.1 + place.x * 0.9 - place.z * 0.7);
    place.xz += vec2(0.012, 0.008) * sway * point.y;
#endif
    gl_Position = toPicture * vec4(place, 1.0);
}
