using System.Numerics;

namespace Harborside.Studio;

/// <summary>
/// Skull, skin, eyes, brows, nose, mouth and ears. The middle of the head is the origin. Hair and hats are added by other classes.
/// </summary>
public sealed class Head
{
    private const float EyeY = -0.02f, EyeZ = 0.50f;

    private readonly Face _face;
    private readonly Mood _mood;
    private readonly Slit _mouth, _leftEye, _rightEye;

    public Head(Figure figure, Face face, Mood mood, Vector3 place, float bodyTurn = 0)
    {
        _face = face;
        _mood = mood;
        Figure = figure;
        Pose = new(Turned(mood.Head - new Vector3(0, bodyTurn, 0)), place);
        var mouth = mood.Mouth * MathF.Min(1, face.Chin * face.Chin);   // a short chin leaves less space
        _mouth = new(mood.Smirk, MouthY, mood.MouthWidth, mouth.X, mouth.Y, mouth.Z, mood.Smirk * 0.7f, 2.1f);
        _leftEye = Opening(-1, mood.Lids);
        _rightEye = Opening(1, mood.Wink ? 0 : mood.Lids);
        Skull = Bones().Remembered();
        Add(Skin(), new(face.Skin) { Pattern = new Complexion(face, _mouth, _leftEye, _rightEye, NoseTip).At, Soft = 1, Gloss = 0.10f });
        Inside();
        foreach (var side in new[] { -1, 1 })
        {
            Eyeball(side);
            Brow(side);
        }
    }

    public Figure Figure { get; }
    public Pose Pose { get; }

    /// <summary>Returns the distance to the open mouth in a front view, so that beards leave it free.</summary>
    public float FromMouth(float x, float y) => _mouth.At(x, y);

    private float EyeX => 0.335f * _face.Gap;
    private float MouthY => -0.35f - 0.18f * _face.Chin;

    /// <summary>The bare head, around which hair, hats and beards are built.</summary>
    public Shape Skull { get; }

    public void Add(Shape shape, FigureMaterial material) => Figure.Add(shape, material, Pose);

    /// <summary>Returns the position on the face at x and y of a front view.</summary>
    public Vector3 Front(float x, float y, float above = 0)
    {
        var p = new Vector3(x, y, 1.6f);
        for (var i = 0; i < 40; i++) p.Z -= Skull.At(p) * 0.8f;
        return p with { Z = p.Z + above };
    }

    /// <summary>
    /// Returns the position on the scalp in a direction, in degrees: round is 0 in front and 90 at the viewer's right, up is 90 on top.
    /// </summary>
    public Vector3 Scalp(float round, float up, float above = 0)
    {
        var (sinRound, cosRound) = MathF.SinCos(round * MathF.PI / 180);
        var (sinUp, cosUp) = MathF.SinCos(up * MathF.PI / 180);
        var direction = new Vector3(sinRound * cosUp, sinUp, cosRound * cosUp);
        var p = direction * 1.6f;
        for (var i = 0; i < 40; i++) p -= direction * Skull.At(p) * 0.8f;
        return p + direction * above;
    }

    private static Quaternion Turned(Vector3 degrees)
    {
        var r = degrees * MathF.PI / 180;
        return Quaternion.CreateFromAxisAngle(Vector3.UnitZ, -r.X) * Quaternion.CreateFromAxisAngle(Vector3.UnitY,
            r.Y) * Quaternion.CreateFromAxisAngle(Vector3.UnitX, r.Z);
    }

    private Slit Opening(int side, float lids)
    {
        var size = _face.Eyes;
        return lids == 0
            ? new(side * EyeX, EyeY, 0.20f * size, -0.07f, 0.045f, 0.044f, side * 0.01f)
            : new(side * EyeX, EyeY, 0.225f * size, 0, 0.205f * size * lids * _face.Lids, -0.175f * size + _mood.Squint,
                side * _face.Slant);
    }

    private Shape Bones()
    {
        var f = _face;
        return Shape.Melt(0.42f,
            Shape.Ball(new(0, 0.22f, -0.10f), new Vector3(0.88f * f.Width, 0.85f, 0.90f)),
            Shape.Ball(new(0, -0.34f * f.Chin, 0.10f), new Vector3(0.68f * f.Jaw, 0.58f * f.Chin, 0.66f)),
            Shape.Ball(new(0.37f, -0.30f, 0.38f), 0.28f * f.Cheeks),
            Shape.Ball(new(-0.37f, -0.30f, 0.38f), 0.28f * f.Cheeks),
            Shape.Ball(new(0, -0.76f * f.Chin, 0.38f), new Vector3(0.20f * f.Jaw, 0.15f, 0.17f)));
    }

    private Shape Skin()
    {
        var nose = Shape.Melt(0.10f,
            Shape.Ball(NoseTip, new Vector3(0.115f, 0.100f, 0.115f) * _face.Nose),
            Shape.Limb(new(0, 0.10f, 0.74f), NoseTip - new Vector3(0, -0.02f, 0.06f), 0.05f, 0.075f * _face.Nose),
            Shape.Ball(NoseTip + new Vector3(0.085f * _face.Nose, -0.025f, -0.09f), 0.062f * _face.Nose),
            Shape.Ball(NoseTip + new Vector3(-0.085f * _face.Nose, -0.025f, -0.09f), 0.062f * _face.Nose));
        var lids = Shape.Melt(0.01f, EyeShape(-1).Grown(0.030f), EyeShape(1).Grown(0.030f));
        var ears = Shape.Melt(0.01f, Ear(-1), Ear(1));
        var soft = Skull.With(nose, 0.13f).With(lids, 0.10f).With(ears, 0.05f).Carved(Lips);
        var openings = Shape.Prism((x, y) => MathF.Min(_mouth.At(x, y), MathF.Min(_leftEye.At(x, y), _rightEye.At(x, y))), 0.42f, 3);
        return soft.Without(openings, 0.025f);
    }

    private Vector3 NoseTip => new(0, -0.13f - 0.12f * _face.NoseLength, 0.875f + 0.05f * (_face.Nose - 1));

    private Shape Ear(int side)
    {
        var centre = new Vector3(side * 0.90f * _face.Width, -0.08f, -0.08f);
        return Shape.Ball(centre, new Vector3(0.10f, 0.21f, 0.15f) * _face.Ears)
            .Without(Shape.Ball(centre + new Vector3(side * 0.07f, 0.01f, 0.06f), new Vector3(0.06f, 0.12f, 0.08f) * _face.Ears), 0.05f);
    }

    private Shape EyeShape(int side) => Shape.Ball(new(side * EyeX, EyeY + 0.01f, EyeZ), new Vector3(0.275f, 0.285f, 0.285f) * _face.Eyes);

    /// <summary>Shape of the lips: slightly raised, with a dent below them and a dimple at each corner.</summary>
    private float Lips(Vector3 p)
    {
        if (p.Z < 0.3f || p.Y > -0.2f) return 0;
        var edge = _mouth.At(p.X, p.Y);
        var inside = 1 - Noise.Step(0.75f, 1.08f, MathF.Abs(p.X - _mouth.X) / _mouth.Width);
        var lip = Complexion.Bump(edge, 0.035f, 0.05f) * inside * (0.004f + 0.016f * _face.LipColour);
        var corner = new Vector2(MathF.Abs(p.X - _mouth.X) - _mouth.Width - 0.035f, p.Y - MouthY - _mouth.Corner).Length();
        return -lip + 0.020f * Complexion.Bump(corner, 0, 0.07f);
    }

    private void Inside()
    {
        if (_mouth.Top - _mouth.Bottom < 0.05f) return;
        var teeth = Shape.Ball(new(0, MouthY + 0.05f, 0.36f), new Vector3(0.34f, 0.42f, 0.325f));
        var depth = MathF.Min(0.115f, (_mouth.Top - _mouth.Bottom) * 0.55f);
        Add(teeth.Within(Shape.Prism((x, y) => _mouth.Upper(x) - depth - y, -1, 2), 0.02f), new(0xFFFDF6) { Gloss = 0.3f, Glow = 0.45f });
        Add(Shape.Ball(new(_mouth.X, MouthY + _mouth.Bottom + 0.02f, 0.46f), new Vector3(0.17f, 0.085f, 0.16f)),
            new(0xF0707A) { Soft = 1, Gloss = 0.2f, Glow = 0.25f });
    }

    private void Eyeball(int side)
    {
        var eye = side < 0 ? _leftEye : _rightEye;
        var size = _face.Eyes;
        var atViewer = new Vector2(-0.24f * MathF.Sin(_mood.Head.Y * MathF.PI / 180), 0.20f * MathF.Sin(_mood.Head.Z * MathF.PI / 180));
        var middle = new Vector2(eye.X - side * 0.012f, EyeY + 0.012f) + atViewer + _mood.Gaze;
        var iris = Colour.Linear(_face.Iris);
        Add(EyeShape(side), new(0xF6F8FF) { Pattern = Look, Glow = 0.72f });

        Vector3 Look(Vector3 p, Vector3 white)
        {
            var at = (new Vector2(p.X, p.Y) - middle) / size;
            float radius = at.Length(), ring = 0.158f;
            var colour = white;
            if (radius < ring + 0.01f)
            {
                var low = Math.Clamp(0.5f - at.Y / ring * 0.6f, 0, 1);
                var inner = Vector3.Lerp(iris * 0.40f, iris * 1.75f + new Vector3(0.05f), low * low);
                inner = Vector3.Lerp(inner, iris * 0.16f, Noise.Step(ring * 0.80f, ring, radius));
                inner = Vector3.Lerp(new(0.010f, 0.007f, 0.012f), inner, Noise.Step(0.068f, 0.080f, radius));
                colour = Vector3.Lerp(inner, white, Noise.Step(ring - 0.006f, ring + 0.01f, radius));
            }
            colour *= Vector3.Lerp(new(0.50f, 0.50f, 0.62f), Vector3.One, Noise.Step(-0.02f, 0.10f, eye.Upper(p.X) - p.Y));
            colour = Vector3.Lerp(Vector3.One, colour, Noise.Step(0.040f, 0.050f, Vector2.Distance(at, new(-0.058f, 0.066f))));
            return Vector3.Lerp(new(0.9f, 0.95f, 1), colour, 0.25f + 0.75f * Noise.Step(0.018f, 0.026f,
                Vector2.Distance(at, new(0.062f, -0.066f))));
        }
    }

    private void Brow(int side)
    {
        var lift = _mood.Brows + new Vector3(side * _mood.Skew);
        var weight = _face.BrowWeight;
        Vector3 At(float x, float y) => Front(side * x, y, 0.012f);
        var inner = At(0.165f, 0.375f + lift.X);
        var top = At(0.38f, 0.49f + lift.Y * 1.6f - (lift.X + lift.Z) * 0.3f);
        var outer = At(0.59f, 0.325f + lift.Z);
        Add(Shape.Lock(inner, top, outer, 0.044f * weight, 0.012f * weight, 0.6f), new(_face.Brow) { Gloss = 0.1f });
    }
}
