// What hulls do to the water around them.

uniform float wakeCount;
uniform vec4 wakes[32]; // place and heading in x and z; then half beam, half length, way (0..1) and length of the trail

struct Stir
{
    float foam;  // how much of the surface is white
    float churn; // air in the water, which pales it
    float shade; // the hull keeps the sky off
    vec2 slope;
};

Stir stirAt(vec2 at, float seconds, float ragged)
{
    Stir stir = Stir(0.0, 0.0, 0.0, vec2(0.0));
    for (int i = 0; i < int(wakeCount); i++)
    {
        vec4 pose = wakes[i * 2];
        vec4 hull = wakes[i * 2 + 1];
        vec2 off = at - pose.xy;
        vec2 right = vec2(pose.w, -pose.z);
        float along = dot(off, pose.zw);
        float side = dot(off, right);
        float aside = abs(side);
        if (aside > hull.x + 6.0 + hull.w * 0.4 || along > hull.y + 6.0 || along < -hull.y - hull.w - 6.0)
        {
            continue;
        }

        // Metres from the planks, about: the hull is straight amidships and pointed at its ends.
        float end = min(abs(along) / hull.y, 1.0);
        float clear = length(vec2(max(aside - hull.x * (1.0 - pow(end, 4.5)), 0.0), max(abs(along) - hull.y, 0.0)));
        float size = sqrt(hull.x) * 0.5;
        float way = hull.z;
        float lapping = 0.75 + 0.25 * sin(seconds * 1.7 + along * 0.9);
        float collar = (0.75 * lapping + way * (0.9 + 1.6 * smoothstep(0.0, hull.y, along))) * size;
        float foam = below(collar * 1.5, 0.0, clear) * mix(0.62, 1.1, way);
        stir.shade = max(stir.shade, below(3.0 * size, 0.0, clear));
        stir.slope += normalize(off) * sin(clear * 4.0 - seconds * 2.6) * 0.07 * below(5.0 * size, 0.0, clear);

        // The bow throws a wave to either side, which spreads and dies away; the stern leaves a lane of froth.
        float behind = max(hull.y - along, 0.0);
        float left = way * below(hull.w + hull.y * 2.0, 0.0, behind) * step(along, hull.y);
        float beyond = aside - (hull.x * 0.75 * smoothstep(-2.0, 4.0, behind) + behind * 0.3) + (ragged - 0.5) * (1.0 + behind * 0.07);
        float width = 0.7 + behind * 0.045;
        float arm = exp(-beyond * beyond / (width * width * (beyond < 0.0 ? 4.0 : 0.5)));
        float lane = below(hull.x * 1.3 + behind * 0.05, hull.x * 0.2, aside + (ragged - 0.5) * 3.0)
            * below(-0.5 * hull.y, -0.9 * hull.y, along);
        stir.slope += right * sign(side) * sin(beyond * 2.2 / width) * 0.3 * left * exp(-beyond * beyond / (width * width * 9.0));
        stir.foam = max(stir.foam, max(foam, max(arm * 0.85 * left, lane * 1.05) * left));
        stir.churn = max(stir.churn, max(foam * way, max(arm * 0.5, lane) * left));
    }

    return stir;
}
