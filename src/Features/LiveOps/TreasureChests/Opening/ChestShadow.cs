using System.Numerics;

namespace Harborside.Game.LiveOps;

/// <summary>Draws the shadow of a chest that stands on the centre of this rectangle: dark near the chest, softer further out.</summary>
public sealed class ChestShadow : Graphic
{
    private const float Rim = 0.08f, Fade = 0.42f;

    // Corners of the chest on the ground, and the offset of the shadow that it casts.
    private static readonly Vector2[] Corners = [new(-292, -30), new(-60, -142), new(290, 30), new(60, 142)];
    private static readonly Vector2 Offset = new(44, -16);

    protected override void BuildMesh(UIMesh mesh, float pixelsPerUnit)
    {
        AddSoft(mesh, Offset, Fade, Colour.WithAlpha(Colour.A * 0.7f));
        AddSoft(mesh, default, Rim, Colour);
    }

    private static void AddSoft(UIMesh mesh, Vector2 shift, float softness, Colour colour)
    {
        var (inner, outer) = (colour.ToRgba(), colour.WithAlpha(0).ToRgba());
        mesh.Add(Texture.White, [At(0, 1, inner), At(1, 1, inner), At(2, 1, inner), At(3, 1, inner)]);
        for (var corner = 0; corner < Corners.Length; corner++)
        {
            var next = (corner + 1) % Corners.Length;
            mesh.Add(Texture.White, [At(corner, 1, inner), At(corner, 1 + softness, outer), At(next, 1 + softness, outer), At(next, 1, inner)]);
        }

        Vertex At(int corner, float scale, uint rgba) => new((Corners[corner] * scale) + shift, Vector2.Zero, rgba);
    }
}
