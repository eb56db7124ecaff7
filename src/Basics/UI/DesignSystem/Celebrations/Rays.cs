using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>Wide light rays around a bright centre, large enough for every screen.</summary>
public sealed class Rays : Graphic
{
    private const int RayCount = 16;
    private const float Length = 2600, Fading = 1100, Glowing = 620, Softness = 0.004f;

    private static readonly Colour Warm = Colour.Hex(0xFFFBE0);

    private Tweener? _tweener;

    public void SetColor(Colour colour) => Colour = colour;

    /// <summary>Makes the rays turn slowly.</summary>
    public void StartAnimation()
    {
        _tweener ??= Object.Add(new Tweener(Tween.Rotation(0, -360).Over(90, Ease.Linear)) { Loop = true });
        _tweener.PlayIfStopped();
    }

    public void StopAnimation() => _tweener?.StopIfPlaying();

    protected override void BuildMesh(UIMesh mesh, float pixelsPerUnit)
    {
        const float Turn = MathF.Tau / RayCount;
        for (var ray = 0; ray < RayCount; ray++)
        {
            var (from, to) = (ray * Turn, (ray + 0.5f) * Turn);
            AddRay(mesh, 0, Fading, from, to, 0.24f, 0.04f);
            AddRay(mesh, Fading, Length, from, to, 0.04f, 0.04f);
        }
        for (var slice = 0; slice < 2 * RayCount; slice++)
        {
            var (one, other) = (Direction(slice * Turn / 2), Direction((slice + 1) * Turn / 2));
            var (middle, edge) = (Shade(Warm, 0.8f), Shade(Warm, 0));
            mesh.Add(Texture.White,
            [
                new Vertex(Vector2.Zero, Vector2.Zero, middle),
                new Vertex(other * Glowing, Vector2.Zero, edge),
                new Vertex(one * Glowing, Vector2.Zero, edge),
                new Vertex(Vector2.Zero, Vector2.Zero, middle),
            ]);
        }
    }

    private static Vector2 Direction(float angle) => new(MathF.Cos(angle), MathF.Sin(angle));

    // The sides of a ray are soft: they fade over a small angle.
    private void AddRay(UIMesh mesh, float near, float far, float from, float to, float nearAlpha, float farAlpha)
    {
        Span<float> angles = [from - Softness, from + Softness, to - Softness, to + Softness];
        for (var part = 0; part < 3; part++)
        {
            var (one, other) = (Direction(angles[part]), Direction(angles[part + 1]));
            var (first, last) = (part == 0 ? 0 : 1, part == 2 ? 0 : 1);
            mesh.Add(Texture.White,
            [
                new Vertex(other * near, Vector2.Zero, Shade(Colour.White, nearAlpha * last)),
                new Vertex(other * far, Vector2.Zero, Shade(Colour.White, farAlpha * last)),
                new Vertex(one * far, Vector2.Zero, Shade(Colour.White, farAlpha * first)),
                new Vertex(one * near, Vector2.Zero, Shade(Colour.White, nearAlpha * first)),
            ]);
        }
    }

    private uint Shade(Colour colour, float alpha) => (colour * Colour).WithAlpha(alpha * Colour.A).ToRgba();
}
