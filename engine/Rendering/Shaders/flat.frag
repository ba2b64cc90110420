#version 330
// A picture times a colour, unlit and see-through.

centroid in vec4 colour;
in vec2 pattern;
flat in float shown;

uniform sampler2D artwork;
uniform sampler2D mask;
uniform vec3 dye;

out vec4 picture;

vec4 upright(sampler2D source, vec2 at)
{
    return texture(source, vec2(at.x, 1.0 - at.y));
}

void main()
{
    vec4 painted = upright(artwork, pattern);
    picture = vec4(painted.rgb * sqrt(colour.rgb) * dye, 1.0) * painted.a * upright(mask, pattern).a * shown;
}
