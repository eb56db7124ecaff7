using System.Numerics;

namespace Harborside.Studio;

/// <summary>Appearance of a pedestrian. The head is built like that of a portrait; the body is short and simple.</summary>
public sealed record Pedestrian(string Name, Face Face, Action<Head> HeadDress, FigureMaterial Top, FigureMaterial Bottom)
{
    public uint Shoes { get; init; } = 0x4A3A3A;

    /// <summary>Height: 1 for adults, 0.7 for children.</summary>
    public float Size { get; init; } = 1;
    public float Stout { get; init; } = 1;

    /// <summary>Length of the steps; above 1.3 it looks like running.</summary>
    public float Stride { get; init; } = 1;
    public float Stoop { get; init; }
    public float Sleeves { get; init; } = 1;
    public float Legs { get; init; } = 1;
    public bool Skirt { get; init; }

    /// <summary>What the pedestrian does when they stop. Without it they never stop.</summary>
    public Rest? Rest { get; init; }

    /// <summary>Adds the things that the pedestrian carries. It is called for each frame, with the positions of the hands.</summary>
    public Action<Walker>? Carry { get; init; }
}

/// <summary>
/// What pedestrians do when they stop for a while. The names are also those of the states in the game and of the pictures.
/// </summary>
public enum Rest
{
    Look,
    Wave,
    Sit,
}

/// <summary>
/// A pedestrian in one frame of a walk or a rest. The unit is half the height of a head; the middle of the head is the origin, the ground
/// is at -4.4.
/// </summary>
public sealed class Walker
{
    public const int Frames = 6;

    /// <summary>From one side to the other; the game then plays them backwards.</summary>
    private const int RestFrames = 3;
    private const float Ground = -4.40f, Hip = -2.92f, Shoulder = -1.42f, Tall = 5.6f;
    private const float Height = 0.98f;   // in tiles: 120 pixels, twice the size in the game, so that it is sharp when zoomed in

    private readonly Pedestrian _who;
    private readonly FigureMaterial _skin;
    private readonly Rest? _rest;
    private readonly float _stride, _bob;

    // Position within the frames of a rest, from -1 to 1.
    private readonly float _aside;

    private Walker(Pedestrian who, int frame, Rest? rest)
    {
        (_who, _rest) = (who, rest);
        _skin = new(who.Face.Skin) { Soft = 1 };
        if (rest is null)
        {
            Phase = frame * MathF.Tau / Frames;
            _stride = who.Stride;
            _bob = -0.10f * MathF.Abs(MathF.Cos(Phase)) * who.Stride;
        }
        else
        {
            _aside = frame - 1;
            _bob = rest is Rest.Sit ? -0.65f : 0;
        }
        foreach (var side in new[] { -1, 1 })
        {
            Leg(side);
            Arm(side);
        }
        Trunk();
        if (rest is Rest.Sit) Stool();
        who.Carry?.Invoke(this);
    }

    public Figure Figure { get; } = new();

    /// <summary>Position within the two steps of a walk, from 0 to 2π.</summary>
    public float Phase { get; }
    public Vector3 LeftHand { get; private set; }
    public Vector3 RightHand { get; private set; }

    // In degrees. Pedestrians who look around turn their heads far, those who sit a little.
    private float HeadTurn => _aside * (_rest is Rest.Look ? 42 : _rest is Rest.Sit ? 24 : 0);

    /// <summary>Builds all frames of a walk along u, or of a rest. Rotate them for the other directions.</summary>
    public static Mesh[] Make(Pedestrian who, Rest? rest)
    {
        var head = new Mesh();
        head.Cast(Portrait(who), 0.055f);
        return [.. GetMoments(who, rest).Select(walker =>
        {
            var mesh = new Mesh();
            mesh.Cast(walker.Figure, 0.07f);
            mesh.Put(head, new(who.Stoop * 1.1f, 0, walker._bob), walker.HeadTurn);
            return mesh.Scaled(Height * who.Size / Tall, new(0, 0, Ground));
        })];
    }

    /// <summary>Adds everything that determines the appearance to a fingerprint, without building the meshes.</summary>
    public static void Describe(Pedestrian who, Rest? rest, Fingerprint fingerprint)
    {
        fingerprint.Add(Height).Add(who.Size).Add(who.Stoop);
        Portrait(who).Describe(fingerprint);
        foreach (var walker in GetMoments(who, rest))
        {
            if (walker.HeadTurn != 0) fingerprint.Add(walker.HeadTurn);
            walker.Figure.Describe(fingerprint);
        }
    }

    private static IEnumerable<Walker> GetMoments(Pedestrian who, Rest? rest) =>
        Enumerable.Range(0, rest is null ? Frames : RestFrames).Select(frame => new Walker(who, frame, rest));

    private static Figure Portrait(Pedestrian who)
    {
        var portrait = new Figure();
        var mood = Mood.Friendly with { Head = new(0, 0, -15), Gaze = new(0, 0.05f) };   // looks up to the camera
        who.HeadDress(new Head(portrait, who.Face, mood, Vector3.Zero));
        return portrait;
    }

    public void Add(Shape shape, FigureMaterial material) => Figure.Add(shape, material);

    private void Trunk()
    {
        var (wide, lean) = (_who.Stout, _who.Stoop);
        Vector3 At(float y, float z = 0) => new(0, y + _bob, z + lean * (y - Hip) / (Shoulder - Hip));
        Add(Shape.Limb(At(-0.6f), At(-1.3f), 0.26f, 0.30f), _skin);
        Add(Shape.Melt(0.25f,
            Shape.Ball(At(-1.62f), new Vector3(0.62f, 0.42f, 0.40f) * new Vector3(wide, 1, wide)),
            Shape.Ball(At(-2.25f, 0.06f * wide), new Vector3(0.54f * wide, 0.58f, 0.42f * wide))), _who.Top);
        var hem = _who.Skirt ? Shape.Drum(At(Hip - 0.34f), 0.92f * wide, 0.50f * wide, 0.54f, 0.10f)
            : Shape.Ball(At(Hip + 0.06f), new Vector3(0.55f * wide, 0.40f, 0.43f * wide));
        Add(hem, _who.Bottom);
    }

    private void Leg(int side)
    {
        var (sin, cos) = MathF.SinCos(Phase + (side > 0 ? 0 : MathF.PI));
        var stride = (_who.Skirt ? 0.42f : 0.62f) * _stride;
        var hip = new Vector3(side * 0.27f * _who.Stout, Hip + _bob, 0);
        var foot = new Vector3(side * 0.25f * _who.Stout, Ground + 0.17f + MathF.Max(0, -sin) * 0.42f * _stride,
            _rest is Rest.Sit ? 0.80f : cos * stride);
        if (_who.Skirt) hip = new(foot.X, Hip - 0.70f + _bob, 0);   // only the shin is visible
        var knee = _who.Skirt ? (hip + foot) / 2 : Joint(hip, foot, 0.72f, new(0, 0, 1));
        var bare = _who.Skirt || _who.Legs < 1;
        Add(Shape.Melt(0.06f, Shape.Limb(hip, knee, 0.20f, 0.17f), Shape.Limb(knee, foot, 0.17f, 0.14f)), bare ? _skin : _who.Bottom);
        if (!_who.Skirt && bare) Add(Shape.Limb(hip, Vector3.Lerp(hip, knee, _who.Legs * 1.6f), 0.26f, 0.25f), _who.Bottom);
        var tip = _rest is null ? MathF.Max(0, -sin) * 0.18f - MathF.Max(0, cos) * 0.10f : 0;
        Add(Shape.Melt(0.05f, Shape.Ball(foot + new Vector3(0, -0.03f, 0), 0.165f),
            Shape.Ball(foot + new Vector3(0, -0.06f - tip, 0.20f), new Vector3(0.16f, 0.12f, 0.22f))), new(_who.Shoes));
    }

    private void Arm(int side)
    {
        var swing = -MathF.Cos(Phase + (side > 0 ? 0 : MathF.PI)) * 0.62f * _stride;
        var run = MathF.Max(0, _stride - 1.2f) * 1.5f;
        var shoulder = new Vector3(side * 0.60f * _who.Stout, Shoulder - 0.10f + _bob, _who.Stoop);
        var hand = new Vector3(side * 0.80f * _who.Stout, -2.72f + _bob + 0.16f * MathF.Abs(swing) + run,
            _who.Stoop + swing + 0.10f + run * 0.6f);
        if (_rest is Rest.Sit) hand = new(side * 0.36f, -3.12f, 0.66f);   // on the knees
        if (_rest is Rest.Wave && side > 0) hand = new(1.45f + 0.32f * _aside, 0.08f - 0.12f * MathF.Abs(_aside), 0.24f);
        var elbow = Joint(shoulder, hand, 0.66f, new(side * 0.4f, 0, -1));
        Add(Shape.Melt(0.05f, Shape.Limb(shoulder, elbow, 0.16f, 0.13f), Shape.Limb(elbow, hand, 0.13f, 0.11f), Shape.Ball(hand, 0.165f)),
            _skin);
        if (_who.Sleeves > 0) Add(Shape.Limb(shoulder, Vector3.Lerp(shoulder, elbow, MathF.Min(1, _who.Sleeves * 2)), 0.21f, 0.18f),
            _who.Top);
        if (_who.Sleeves > 0.5f) Add(Shape.Limb(elbow, Vector3.Lerp(elbow, hand, 0.82f), 0.18f, 0.155f), _who.Top);
        if (side < 0) LeftHand = hand;
        else RightHand = hand;
    }

    /// <summary>Adds the folding stool on which the pedestrian sits.</summary>
    private void Stool()
    {
        const float Top = Hip - 1.02f;
        Add(Shape.Box(new(0, Top, -0.04f), new(0.50f, 0.05f, 0.40f), 0.05f), new(0xE8503C));
        foreach (var side in new[] { -1, 1 })
            foreach (var end in new[] { -0.30f, 0.30f })
                Add(Shape.Limb(new(side * 0.40f, Top, end), new(side * 0.40f, Ground + 0.05f, -end), 0.05f, 0.05f), new(0xB88A54));
    }

    /// <summary>
    /// Returns the position of a knee or elbow between two ends. Both bones have the same length; the joint bends in the given direction.
    /// </summary>
    private static Vector3 Joint(Vector3 from, Vector3 to, float bone, Vector3 towards)
    {
        var half = (to - from) / 2;
        var across = Vector3.Normalize(towards - half * Vector3.Dot(towards, half) / half.LengthSquared());
        return from + half + across * MathF.Sqrt(MathF.Max(0.002f, bone * bone - half.LengthSquared()));
    }
}
