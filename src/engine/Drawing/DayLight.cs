using System.Numerics;

namespace Quarnel.Engine;

/// <summary>The venue's lighting (in linear colors) and color grading at one moment.</summary>
/// <param name="ToSun">Points from the ground to the sun or moon.</param>
/// <param name="Ground">Bounce light from the ground.</param>
/// <param name="Lamps">Lamp intensity, from 0 to 1.</param>
/// <param name="Glow">Intensity of emissive surfaces, from 0 to 1.</param>
/// <param name="Night">Blend factor between day (0) and night (1).</param>
/// <param name="Haze">The color that distant objects fade to, by <paramref name="HazeStrength"/>.</param>
public readonly record struct DayLight(
    Vector3 ToSun, Vector3 Sun, Vector3 Sky, Vector3 Ground, float Lamps, float Glow, float Night,
    Vector3 Haze, float HazeStrength, float Exposure, float Bloom, float Saturation)
{
    static readonly DayLight morning = new(
        new(-.38f, .70f, .60f), new(1.12f, .88f, .62f), new(.42f, .50f, .66f), new(.61f, .51f, .45f), 0, .25f, 0,
        new(.86f, .88f, .95f), .16f, 1, .09f, 1.08f);

    static readonly DayLight day = new(
        new(-.40f, .86f, .42f), new(1.14f, .97f, .68f), new(.40f, .49f, .66f), new(.66f, .55f, .45f), 0, .25f, 0,
        new(.70f, .86f, .95f), .10f, 1, .09f, 1.08f);

    static readonly DayLight sunset = new(
        new(-.48f, .62f, .62f), new(1.34f, .74f, .36f), new(.38f, .38f, .58f), new(.60f, .42f, .37f), .35f, .7f, .15f,
        new(.95f, .70f, .55f), .14f, 1, .14f, 1.08f);

    static readonly DayLight night = new(
        new(-.45f, .80f, .45f), new(.17f, .21f, .44f), new(.14f, .18f, .39f), new(.23f, .17f, .29f), 1, 1, 1,
        new(.10f, .14f, .34f), .25f, 1.05f, .22f, 1.10f);

    static readonly (float Hour, DayLight Light)[] hours =
        [(5, night), (7, morning), (10, day), (16, day), (18.2f, sunset), (19.8f, night), (29, night)];

    /// <summary>The light at an hour of the day; 13.5 is half past one.</summary>
    public static DayLight At(float hour)
    {
        hour = ((hour - 5) % 24 + 24) % 24 + 5;
        var next = 1;
        while (hours[next].Hour < hour) next++;
        var ((from, a), (to, b)) = (hours[next - 1], hours[next]);
        return Mix(a, b, (hour - from) / (to - from));
    }

    /// <summary>Bright, even light for a stage, from the upper left of a camera with the given yaw in degrees.</summary>
    public static DayLight Studio(float cameraYaw) => day with
    {
        ToSun = Vector3.Normalize(Vector3.Transform(new Vector3(-.52f, .72f, -.58f), Angles.ToRotation(0, cameraYaw, 0))),
        Sun = new(.74f, .66f, .52f),
        Sky = new(.56f, .60f, .68f),
        Ground = new(.55f, .49f, .45f),
        HazeStrength = 0,
        Saturation = 1.14f,
    };

    /// <summary>This light seen through dust, like a faded photograph; the amount runs from 0 to 1.</summary>
    public DayLight Dusty(float amount) => amount == 0 ? this : Mix(this, this with
    {
        Sun = Sun * new Vector3(.80f, .62f, .40f),
        Sky = Sky * new Vector3(1.45f, .88f, .40f),
        Haze = new Vector3(.50f, .36f, .20f) * (1 - Night),
        HazeStrength = .45f,
        Saturation = .52f,
    }, amount);

    static DayLight Mix(in DayLight a, in DayLight b, float amount) => new(
        Vector3.Normalize(Vector3.Lerp(a.ToSun, b.ToSun, amount)),
        Vector3.Lerp(a.Sun, b.Sun, amount),
        Vector3.Lerp(a.Sky, b.Sky, amount),
        Vector3.Lerp(a.Ground, b.Ground, amount),
        float.Lerp(a.Lamps, b.Lamps, amount),
        float.Lerp(a.Glow, b.Glow, amount),
        float.Lerp(a.Night, b.Night, amount),
        Vector3.Lerp(a.Haze, b.Haze, amount),
        float.Lerp(a.HazeStrength, b.HazeStrength, amount),
        float.Lerp(a.Exposure, b.Exposure, amount),
        float.Lerp(a.Bloom, b.Bloom, amount),
        float.Lerp(a.Saturation, b.Saturation, amount));
}
