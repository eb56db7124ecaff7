/*
 * Offers a one-tile snowman in three pairs of helmet and scarf colours, with a shovel and a
 * building plan in his hands. Foreman models the man, helmet, arms and plan round one origin and
 * then puts them into the snow yard together. Plan draws the picture on the sheet, and its local
 * function Draw stacks the balls of each snowman in it.
 */
using System.Numerics;
using SkiaSharp;

namespace Harborside.Studio;

public sealed class SnowmanWithPlan : ICatalogue
{
    public IEnumerable<IStudioWork> Works => GridObject.Building("snowman", 1,
        () => Foreman(0xFFC21E, 0x2F7FD0),
        () => Foreman(0xF0503C, 0x2F9A68),
        () => Foreman(0xFFFFFF, 0xE8503C));

    /// <summary>A snowman as foreman on 1×1 tile. His building plan shows a taller snowman.</summary>
    private static Mesh Foreman(uint helmet, uint scarf)
    {
        var mesh = Snow.Yard(1).Mesh;
        var man = Snowmen.Snowman(scarf);
        var hat = Paint.Lacquer(helmet);
        man.Lathe(new(-0.025f, 0, 0.99f), [new(0.205f, 0), new(0.200f, 0.022f), new(0.162f, 0.030f), new(0.150f, 0.085f),
            new(0.105f, 0.140f), new(0, 0.165f)], hat, 28);
        // The ridge is half an ellipse over the helmet. Its middle lies at 1.01 + 0.158 = 1.168,
        // just above the crown at 0.99 + 0.165 = 1.155.
        man.Tube(t => new(0.150f * MathF.Cos(t * MathF.PI) - 0.025f, 0, 1.01f + 0.158f * MathF.Sin(t * MathF.PI)), 0.022f, hat, 16, 6);
        var twig = Paint.Plaster(0x8A5A38);
        foreach (var side in new[] { -1, 1 })
        {
            // The hands are 0.29 to each side, just inside the plan's edges at 0.30, so a change
            // to the plan's width must move them too.
            var hand = new Vector3(0.33f, side * 0.29f, 0.40f);
            man.Beam(new(0.04f, side * 0.18f, 0.64f), hand, 0.032f, twig);
            man.Beam(hand, hand + new Vector3(0.05f, side * -0.03f, 0.06f), 0.020f, twig);
            man.Beam(hand, hand + new Vector3(0.05f, side * 0.05f, 0.03f), 0.020f, twig);
        }
        // The plan leans back so that the player can see it, and is rolled up at both ends.
        Vector3 At(float x, float y) => new(0.44f - y * 0.16f, 0.30f - x * 0.60f, 0.07f + y * 0.30f);
        // At is linear, so one corner and two differences span the whole sheet. It is 0.60 wide
        // and √(0.16² + 0.30²) = 0.34 high, a ratio near the 1.7 that Plan draws with.
        man.Quad(At(0, 0), At(1, 0) - At(0, 0), At(0, 1) - At(0, 0), Paint.Picture(Plan()), Vector2.One);
        foreach (var x in new[] { 0, 1 }) man.Beam(At(x, -0.03f), At(x, 1.03f), 0.048f, Paint.Lacquer(0x3F8FDC));
        mesh.Put(man, new(0.40f, 0.40f, Plot.Slab), heading: 45, scale: 1.08f);
        mesh.SnowHeap(0.16f, 0.80f, 0.09f);
        mesh.Put(WinterThings.Shovel(scarf), new(0.24f, 0.72f, Plot.Slab), heading: 30);
        return mesh;
    }

    private static SKBitmap Plan() => Signs.Draw(1.7f, 0x2E7FD4, (canvas, width, height) =>
    {
        using var white = new SKPaint { Color = SKColors.White, IsAntialias = true, StrokeWidth = 4.5f, StrokeCap = SKStrokeCap.Round };
        using var carrot = new SKPaint { Color = Tint.Of(0xFFB04A), IsAntialias = true };
        Draw(0.25f, 0.94f, [0.12f, 0.085f]);
        Draw(0.60f, 0.94f, [0.17f, 0.125f, 0.095f, 0.070f]);
        canvas.DrawLine(width * 0.87f, height * 0.08f, width * 0.87f, height * 0.92f, white);
        foreach (var y in new[] { 0.08f, 0.92f }) canvas.DrawLine(width * 0.83f, height * y, width * 0.91f, height * y, white);

        // Here x is a fraction of the width, but foot and the radii are fractions of the height.
        // The list runs from the lowest ball up and must not be empty, because the carrot uses the
        // last one.
        void Draw(float x, float foot, float[] balls)
        {
            foreach (var radius in balls)
            {
                canvas.DrawCircle(width * x, height * (foot - radius), height * radius, white);
                // A step of 1.75 radii instead of 2 lets each ball overlap the next a little.
                foot -= radius * 1.75f;
            }
            // By now foot has passed the last ball, whose centre is 0.75 radii below it. The 0.8
            // puts the carrot slightly under that centre.
            canvas.DrawCircle(width * x, height * (foot + balls[^1] * 0.8f), height * 0.028f, carrot);
        }
    });
}
