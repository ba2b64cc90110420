// Trains of waves on open water, the longest first: their height in x (about -1..1) and its slope in y and z.
vec3 waves(vec2 at, float seconds, int trains)
{
    vec3 sum = vec3(0.0);
    float number = 0.3;
    float height = 1.0;
    for (int i = 0; i < trains; i++)
    {
        float bearing = 0.9 + 0.95 * sin(float(i) * 2.3);
        vec2 way = vec2(sin(bearing), cos(bearing));

        // Long waves run faster than short ones; crests are sharp and troughs wide.
        float phase = dot(at, way) * number - seconds * sqrt(4.5 * number) + float(i) * 1.7;
        float rise = exp(sin(phase) - 1.0);
        sum += height * vec3(rise - 0.47, rise * cos(phase) * number * way);
        number *= 1.47;
        height *= 0.66;
    }

    return sum;
}
