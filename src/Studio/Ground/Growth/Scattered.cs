using System.Numerics;
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>Draws many small things on the land, from back to front.</summary>
public sealed class Scattered
{
    private readonly List<(Vector3 Foot, GroundSprite Sprite)> _things;

    public Scattered(IEnumerable<(Vector3 Foot, GroundSprite Sprite)> things)
    {
        _things = [.. things];
        _things.Sort((a, b) => (a.Foot.X + a.Foot.Y).CompareTo(b.Foot.X + b.Foot.Y));
    }

    /// <summary>Returns evenly distributed positions on an island. Column and row can be used as input for random numbers.</summary>
    /// <param name="disorder">From 0 (a regular grid) to 1.</param>
    /// <param name="margin">Number of tiles around the island that are included.</param>
    public static IEnumerable<(Vector2 Place, int Column, int Row)> FindPlaces(
        IslandMap map, float apart, float disorder, int seed, int margin = 0)
    {
        for (var row = (int)(-margin / apart); row < (map.SizeV + margin) / apart; row++)
            for (var column = (int)(-margin / apart); column < (map.SizeU + margin) / apart; column++)
            {
                var (aside, ahead) = (Noise.Hash(column, row, seed), Noise.Hash(column, row, seed + 1));
                yield return (new Vector2(column + disorder * aside, row + disorder * ahead) * apart, column, row);
            }
    }

    public void Draw(SKCanvas canvas, Vector2 corner, SKBlendMode mode = SKBlendMode.SrcOver)
    {
        foreach (var (foot, sprite) in _things) sprite.Draw(canvas, foot, corner, mode);
    }
}
