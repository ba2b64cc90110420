#version 330
// The last touch: softer edges where the window does not smooth them, glow, darker corners.

in vec2 at;

uniform sampler2D scene;
uniform sampler2D blurred;
uniform vec3 effects; // 0 or 1 each: edge smoothing, glow, darker corners

out vec4 picture;

float brightness(vec3 colour)
{
    return dot(colour, vec3(0.3, 0.6, 0.1));
}

// Finds which way an edge runs from the four diagonal neighbours, and blurs along it. What is as thin as a pixel, such as a far
// lance, has no such way; it mixes with what is around it.
vec3 smoothed(vec3 colour)
{
    vec2 pixel = 1.0 / vec2(textureSize(scene, 0));
    vec3 a = texture(scene, at + pixel * vec2(-0.5, -0.5)).rgb, b = texture(scene, at + pixel * vec2(0.5, -0.5)).rgb;
    vec3 c = texture(scene, at + pixel * vec2(-0.5, 0.5)).rgb, d = texture(scene, at + pixel * vec2(0.5, 0.5)).rgb;
    vec4 around = vec4(brightness(a), brightness(b), brightness(c), brightness(d));
    vec2 slope = vec2(around.y + around.w - around.x - around.z, around.z + around.w - around.x - around.y);
    float strength = length(slope);
    vec2 along = vec2(-slope.y, slope.x) / max(strength, 1e-5) * pixel;
    vec3 mixed = texture(scene, at + along * 0.5).rgb + texture(scene, at - along * 0.5).rgb
        + 0.5 * (texture(scene, at + along * 1.4).rgb + texture(scene, at - along * 1.4).rgb);
    vec3 soft = (a + b + c + d) / 4.0;
    colour = mix(colour, soft, smoothstep(0.06, 0.16, abs(brightness(colour - soft))));
    return mix(colour, mixed / 3.0, smoothstep(0.05, 0.16, strength));
}

void main()
{
    vec3 colour = texture(scene, at).rgb;
    if (effects.x > 0.0)
    {
        colour = smoothed(colour);
    }

    colour = 1.0 - (1.0 - colour) * (1.0 - texture(blurred, at).rgb * 0.3 * effects.y);
    vec2 off = at - 0.5;
    picture = vec4(colour * (1.0 - 0.45 * dot(off, off) * effects.z), 1.0);
}
