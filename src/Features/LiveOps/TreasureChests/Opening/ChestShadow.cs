using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>What a chest that stands on the middle of this rectangle keeps the light from: dark where it touches the ground, soft further out.</summary>
public sealed class ChestShadow : Graphic
{
    private const float Rim = 0.08f, Fade = 0.42f;

    // The corners of the chest on the ground, and how far its shadow falls to the side from which no light comes.
    private static readonly Vector2[] Corners = [new(-292, -30), new(-60, -142), new(290, 30), new(60, 142)];
    private static readonly Vector2 Fall = new(44, -16);

    protected override void BuildMesh(UIMesh mesh, float pixelsPerUnit)
    {
        AddSoft(mesh, Fall, Fade, Colour.WithAlpha(Colour.A * 0.7f));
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

        Vertex At(int corner, float way, uint rgba) => new((Corners[corner] * way) + shift, Vector2.Zero, rgba);
    }
}
