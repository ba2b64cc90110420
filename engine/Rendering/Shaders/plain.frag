#version 330
// A solid thing whose whole look is in its material: a picture, a normal map, a highlight and a light of its own.

in vec3 place;
in float openSky;
in vec3 normal;
centroid in vec4 colour;
in vec2 pattern;

uniform sampler2D artwork;
uniform sampler2D bumps;
uniform float bumpy;
uniform float cutoff;
uniform vec3 ownLight;
uniform vec4 highlight; // light, shininess from 0 to 1

out vec4 picture;

#include "frame.glsl"

void main()
{
    // Directions on the surface in which the pictures run.
    vec2 stepX = dFdx(pattern);
    vec2 stepY = dFdy(pattern);
    float turn = sign(stepX.x * stepY.y - stepY.x * stepX.y);
    vec3 along = (dFdx(place) * stepY.y - dFdy(place) * stepX.y) * turn;
    vec3 up = (dFdy(place) * stepX.x - dFdx(place) * stepY.x) * turn;
    along *= inversesqrt(dot(along, along) + 1e-20);
    up *= inversesqrt(dot(up, up) + 1e-20);

    vec2 at = vec2(pattern.x, 1.0 - pattern.y);
    vec2 tilt = (texture(bumps, at).xy * 2.0 - 1.0) * bumpy;
    vec3 facing = normalize(normal);
    vec3 bumped = normalize(facing + along * tilt.x + up * tilt.y);
    vec4 painted = texture(artwork, at);

    float sun = sunReaching(place, facing) * openSky;
    float glint = max(dot(bumped, normalize(normalize(eye - place) + sunDirection)), 0.0);
    vec3 light = painted.rgb * painted.rgb * colour.rgb * (lightOn(bumped, 0.0, colour.a, sun) + lampLight(place, bumped));
    light += sunLight * sun * highlight.rgb * pow(glint, max(highlight.a * 128.0, 1.0));
    picture = vec4(developed(throughAir(light + ownLight, place)), 1.0);
    if (painted.a < cutoff)
        discard;
}
