/*
 * Builds a person's neck, trunk and arms as blended shapes and adds them to a figure. The
 * constructor melts the trunk from a Build and joins it to the neck; the result, Bare, is both the
 * visible skin and the base that clothes grow from. Front finds points on that surface for things
 * such as buttons. Arm works on its own, once for each side: it places the elbow, then adds the
 * skin with the hand, the sleeve and the cuff.
 */
using System.Numerics;

namespace Harborside.Studio;

/// <summary>Proportions of the body; 1 is the average for each.</summary>
public sealed record Build
{
    public float Shoulders { get; init; } = 1;
    public float Chest { get; init; } = 1;
    public float Waist { get; init; } = 1;
    /// <summary>
    /// Belly and Bust are amounts added to the trunk, so they start at 0 and not at 1 like the
    /// factors around them.
    /// </summary>
    public float Belly { get; init; }
    public float Bust { get; init; }
    public float Neck { get; init; } = 1;

    public static readonly Build Woman = new() { Shoulders = 0.88f, Chest = 0.92f, Waist = 0.86f, Bust = 1, Neck = 0.86f };
    public static readonly Build Man = new() { Shoulders = 1.10f, Chest = 1.08f, Waist = 1.10f, Neck = 1.15f };
    public static readonly Build Stout = new() { Shoulders = 1.12f, Chest = 1.20f, Waist = 1.40f, Belly = 1, Neck = 1.3f };
}

/// <summary>Neck, trunk and arms below a head whose middle is the origin. Clothes are layers around these shapes.</summary>
public sealed class Body
{
    private const float UpperArm = 0.98f, Forearm = 0.88f;
    private readonly Figure _figure;
    private readonly Build _build;
    private readonly FigureMaterial _skin;

    public Body(Figure figure, Build build, uint skin)
    {
        _figure = figure;
        _build = build;
        _skin = new FigureMaterial(skin) { Soft = 1, Gloss = 0.10f };
        Neck = Shape.Limb(new(0, -0.55f, -0.18f), new(0, -1.45f, -0.24f), 0.30f * build.Neck, 0.33f * build.Neck);
        // Bones reads _build, so the fields must be set before this.
        Bare = Neck.With(Bones(), 0.30f).Remembered();
        figure.Add(Bare, _skin);
    }

    public Shape Neck { get; }

    /// <summary>Neck and trunk, around which clothes are built.</summary>
    public Shape Bare { get; }

    public void Add(Shape shape, FigureMaterial material) => _figure.Add(shape, material);

    /// <summary>Returns the position on the trunk at x and y of a front view.</summary>
    public Vector3 Front(float x, float y, float above = 0.05f)
    {
        var p = new Vector3(x, y, 2);
        // Walks from z = 2 towards the back by 0.8 of the distance left, which slows down as it
        // nears the skin. Where x and y miss the trunk there is nothing to stop at, and the result
        // is no point on the body.
        for (var i = 0; i < 50; i++) p.Z -= Bare.At(p) * 0.8f;
        return p with { Z = p.Z + above };
    }

    /// <summary>
    /// Hips follow the waist only in part: a Waist of 1.4 widens them by 1.24. With Bust 0 the two
    /// small balls stay inside an average chest; with 1 their radius grows from 0.10 to 0.25 and
    /// they stand out.
    /// </summary>
    private Shape Bones()
    {
        var b = _build;
        var half = 0.80f * b.Shoulders;
        return Shape.Melt(0.34f,
            Shape.Limb(new(-half, -1.80f, -0.20f), new(half, -1.80f, -0.20f), 0.20f, 0.20f),
            Shape.Limb(new(0, -1.42f, -0.24f), new(0, -1.80f, -0.18f), 0.24f * b.Neck, 0.34f),
            Shape.Ball(new(0, -2.25f, -0.16f), new Vector3(0.70f * b.Chest, 0.70f, 0.44f * b.Chest)),
            Shape.Ball(new(0, -3.05f, -0.12f + 0.10f * b.Belly), new Vector3(0.60f * b.Waist, 0.74f, 0.42f * b.Waist)),
            Shape.Ball(new(0, -3.95f, -0.14f), new Vector3(0.80f * (0.4f + 0.6f * b.Waist), 0.75f, 0.50f * b.Waist)),
            Shape.Ball(new(0.26f, -2.34f, 0.10f), 0.10f + 0.15f * b.Bust),
            Shape.Ball(new(-0.26f, -2.34f, 0.10f), 0.10f + 0.15f * b.Bust));
    }

    /// <summary>Adds an arm whose hand is at a position. Side is -1 for the arm on the viewer's left.</summary>
    /// <param name="elbow">Direction in which the elbow bends.</param>
    public void Arm(int side, Vector3 wrist, Vector3 fingers, Vector3 palm, Grip grip, Sleeve sleeve, Vector3? elbow = null)
    {
        var shoulder = new Vector3(side * 0.86f * _build.Shoulders, -1.86f, -0.20f);
        var reach = wrist - shoulder;
        // A wrist out of reach is pulled back along the same line, to just under the arm's full
        // length of 1.86, so that the elbow keeps a slight bend. The wrist must differ from the
        // shoulder, as reach is normalized.
        var length = MathF.Min(reach.Length(), (UpperArm + Forearm) * 0.995f);
        var straight = Vector3.Normalize(reach);
        wrist = shoulder + straight * length;
        // Law of cosines: how far along the line to the wrist the elbow lies. For a length of 1.5
        // this is 0.812, and the elbow stands 0.549 off the line.
        var along = (UpperArm * UpperArm - Forearm * Forearm + length * length) / (2 * length);
        var pull = elbow ?? new Vector3(side * 0.7f, -1, -0.35f);
        // Keeps only the part of the direction at right angles to the arm, so it must not be
        // parallel to it.
        pull = Vector3.Normalize(pull - straight * Vector3.Dot(pull, straight));
        var joint = shoulder + straight * along + pull * MathF.Sqrt(MathF.Max(0, UpperArm * UpperArm - along * along));

        var thick = 0.94f + 0.06f * _build.Chest;
        var bare = Shape.Melt(0.08f, Shape.Limb(shoulder, joint, 0.165f * thick, 0.135f * thick),
            Shape.Limb(joint, wrist, 0.14f * thick, 0.098f * thick));
        // A glove replaces the skin on the whole arm, not just on the hand.
        _figure.Add(bare.With(Hand.Make(wrist, fingers, palm, -side, grip), 0.05f), sleeve.Glove ?? _skin);
        if (sleeve.Length <= 0) return;

        // Each half of the length covers one limb: 0.3 reaches 0.6 down the upper arm, 0.97 covers
        // it and 0.94 of the forearm.
        var upper = Vector3.Lerp(shoulder, joint, MathF.Min(1, sleeve.Length * 2));
        List<Shape> cloth = [Shape.Limb(shoulder, upper, 0.215f * thick, (0.185f + sleeve.Wide) * thick)];
        if (sleeve.Length > 0.5f) cloth.Add(Shape.Limb(joint, Vector3.Lerp(joint, wrist, sleeve.Length * 2 - 1), 0.19f * thick,
            (0.150f + sleeve.Wide) * thick));
        _figure.Add(Shape.Melt(0.07f, cloth).Carved(p => Folds(p, joint), 0.02f), sleeve.Material);
        if (sleeve.Cuff is null) return;
        var end = sleeve.Length > 0.5f ? Vector3.Lerp(joint, wrist, sleeve.Length * 2 - 1) : upper;
        var back = Vector3.Normalize((sleeve.Length > 0.5f ? joint : shoulder) - end);
        _figure.Add(Shape.Limb(end + back * 0.03f, end - back * 0.06f, (0.158f + sleeve.Wide) * thick, (0.158f + sleeve.Wide) * thick),
            sleeve.Cuff);
    }

    /// <summary>A few creases around the elbow.</summary>
    private static float Folds(Vector3 p, Vector3 joint)
    {
        // Fades to 0 at 0.42 from the elbow. The depth stays between 0 and 0.02, the limit passed
        // to Carved.
        var near = MathF.Max(0, 1 - Vector3.Distance(p, joint) / 0.42f);
        return near * 0.010f * (1 + MathF.Sin(p.Y * 34 + p.X * 22));
    }
}

/// <summary>The length is 0 for no sleeve, 0.3 for a short one, 0.5 to the elbow and 1 to the wrist.</summary>
public sealed record Sleeve(FigureMaterial Material, float Length = 0.97f, FigureMaterial? Cuff = null, float Wide = 0, FigureMaterial? Glove = null);
