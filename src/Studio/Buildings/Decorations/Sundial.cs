/*
 * Offers a one-tile sundial in two pairs of blade and stone colours. Noon turns the stone base,
 * lays the hour marks and a painted shadow on its face, and then builds the blade from flat
 * pieces. Nearly all positions on the dial are measured from face along the directions ahead and
 * across. The shadow is plain geometry that doesn't depend on the light or the time.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class Sundial : ICatalogue
{
    public IEnumerable<IStudioWork> Works => GridObject.Building("sundial", 1,
        () => Noon(0x1FA0A0, 0xFFF0D4),
        () => Noon(0xE8603C, 0xF4DCE4));

    /// <summary>A sundial on 1×1 tile, with a painted shadow.</summary>
    private static Mesh Noon(uint blade, uint stone)
    {
        var mesh = new Mesh();
        var middle = new Vector3(0.46f, 0.46f, 0);
        mesh.Lathe(middle, [new(0.42f, 0), new(0.42f, 0.05f), new(0.37f, 0.05f), new(0.35f, 0.12f), new(0.38f, 0.14f), new(0.38f, 0.18f),
            new(0, 0.18f)], Paint.Plaster(stone), 48, sharp: true);
        // The face lies 0.002 above the stone's top at 0.18, so that what is laid on it doesn't
        // coincide with the stone.
        var face = middle + new Vector3(0, 0, 0.182f);
        mesh.Ring(face, new(0.33f, 0, 0), new(0, 0.33f, 0), 0.014f, Paint.Lacquer(blade), 48, 6);
        uint[] pebbles = [0xE8503C, 0xF5A92E, 0xFFD84A, 0x4FB04E, 0x2FA8B8, 0x3F7FD0, 0x8A5AD0, 0xE9508C];
        for (var i = 0; i < 12; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 12 + MathF.PI / 4);
            var size = i == 0 ? 0.048f : 0.032f;
            // The first mark is larger and gold and points along ahead, at 45°. The other eleven
            // take the eight colours by remainder, so mark 8 gets the first colour and marks 9 to
            // 11 repeat those of 1 to 3.
            mesh.Ellipsoid(face + new Vector3(cos * 0.25f, sin * 0.25f, 0.010f), new(size, size, 0.028f),
                Paint.Lacquer(i == 0 ? 0xFFC21E : pebbles[i % 8]), 10);
        }
        Vector3 ahead = new(0.7071f, 0.7071f, 0), across = new(0.7071f, -0.7071f, 0);
        // The shadow's tip is at 0.20, just short of the gold mark, whose near edge is at 0.25 −
        // 0.048 = 0.202. The extra 0.003 keeps it clear of the face.
        mesh.Flat(face - across * 0.045f - ahead * 0.10f + new Vector3(0, 0, 0.003f), face + across * 0.045f - ahead * 0.10f
            + new Vector3(0, 0, 0.003f),
            face + ahead * 0.20f + new Vector3(0, 0, 0.003f), new Material(Colour.Linear(0x5A5478)));
        Vector3 foot = face - ahead * 0.24f - across * 0.10f, heel = face + across * 0.11f + ahead * 0.02f,
            tip = face - ahead * 0.30f - across * 0.16f + new Vector3(0, 0, 0.56f);
        // The cross product is at right angles to the blade, so scaling it to 0.045 gives an even
        // thickness.
        var thick = Vector3.Normalize(Vector3.Cross(heel - foot, tip - foot)) * 0.045f;
        var teal = Paint.Lacquer(blade);
        foreach (var side in new[] { Vector3.Zero, thick }) mesh.Flat(foot + side, heel + side, tip + side, teal);
        // These two quads close the edges that meet at the tip. The edge from foot to heel lies on
        // the dial and gets none.
        mesh.Quad(heel, tip - heel, thick, teal);
        mesh.Quad(foot, tip - foot, thick, teal);
        mesh.Ellipsoid(tip + thick / 2, new(0.036f), Paint.Gold, 12);
        mesh.Agave(new(0.84f, 0.80f, 0), 0.17f);
        mesh.Rock(new(0.72f, 0.90f, 0), 0.04f, 2, 0xE8D0A4);
        return mesh.AboveGround();
    }
}
