using System.Numerics;

namespace Harborside.Studio;

/// <summary>Expression of a face: mainly brows and mouth, and the tilt of the head.</summary>
public sealed record Mood
{
    /// <summary>Offsets of the brow's inner end, middle and outer end, upwards.</summary>
    public Vector3 Brows { get; init; }

    /// <summary>Raises the brow on the viewer's right and lowers the other, for a witty or doubtful look.</summary>
    public float Skew { get; init; }

    /// <summary>How far the eyelids are open: 0 shut, 0.6 half closed, 1 open, 1.2 wide open.</summary>
    public float Lids { get; init; } = 1;

    /// <summary>How far the cheeks push up the lower eyelids, as in a real smile.</summary>
    public float Squint { get; init; } = 0.02f;

    /// <summary>Whether the eye on the viewer's right is shut.</summary>
    public bool Wink { get; init; }

    public Vector2 Gaze { get; init; }

    public float MouthWidth { get; init; } = 0.26f;

    /// <summary>Heights of the corners, of the upper lip and of the lower lip. Equal lips close the mouth.</summary>
    public Vector3 Mouth { get; init; } = new(0.05f, -0.02f, -0.02f);

    /// <summary>Pulls the mouth to one side.</summary>
    public float Smirk { get; init; }

    /// <summary>Angles of the head in degrees: tilt to the shoulder, turn to the side, nod.</summary>
    public Vector3 Head { get; init; } = new(4, -10, 2);

    public static readonly Mood Calm = new();
    public static readonly Mood Friendly = new()
    {
        Brows = new(0.05f, 0.05f, 0.02f),
        Squint = 0.04f,
        MouthWidth = 0.28f,
        Mouth = new(0.10f, -0.02f, -0.035f)
    };
    public static readonly Mood Welcome = new()
    {
        Brows = new(0.055f, 0.05f, 0.01f),
        Squint = 0.045f,
        MouthWidth = 0.30f,
        Mouth = new(0.09f, 0.005f, -0.19f),
        Head = new(7, -14, 2)
    };
    public static readonly Mood Proud = new()
    {
        Brows = new(0.00f, 0.05f, 0.03f),
        Lids = 0.72f,
        Squint = 0.05f,
        MouthWidth = 0.27f,
        Mouth = new(0.09f, -0.035f, -0.045f),
        Smirk = 0.04f,
        Skew = 0.02f,
        Head = new(-5, 12, -6)
    };
    public static readonly Mood Worried = new()
    {
        Brows = new(0.11f, 0.04f, -0.05f),
        Lids = 1.10f,
        Squint = 0,
        Gaze = new(0.03f, 0.02f),
        MouthWidth = 0.19f,
        Mouth = new(-0.06f, 0.00f, -0.06f),
        Head = new(9, 8, 5)
    };
    public static readonly Mood Thrilled = new()
    {
        Brows = new(0.12f, 0.13f, 0.07f),
        Lids = 1.16f,
        Squint = 0.03f,
        MouthWidth = 0.30f,
        Mouth = new(0.09f, 0.035f, -0.30f),
        Head = new(-7, -8, -5)
    };
    public static readonly Mood Sly = new()
    {
        Brows = new(-0.05f, 0.02f, 0.05f),
        Lids = 0.72f,
        Squint = 0.045f,
        Skew = 0.035f,
        Gaze = new(0.045f, 0),
        MouthWidth = 0.27f,
        Mouth = new(0.07f, -0.03f, -0.045f),
        Smirk = 0.06f,
        Head = new(5, -16, 4)
    };
    public static readonly Mood Laugh = new()
    {
        Brows = new(0.05f, 0.08f, 0.03f),
        Lids = 0,
        MouthWidth = 0.32f,
        Mouth = new(0.10f, 0.01f, -0.30f),
        Head = new(-6, 8, -5)
    };
    public static readonly Mood Stern = new()
    {
        Brows = new(-0.07f, -0.01f, 0.03f),
        Lids = 0.80f,
        Squint = 0.03f,
        MouthWidth = 0.22f,
        Mouth = new(-0.03f, 0.01f, 0.00f),
        Head = new(0, -8, 3)
    };
}
