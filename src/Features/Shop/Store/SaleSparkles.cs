using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>Sparkles on the card of a product that is on sale.</summary>
internal static class SaleSparkles
{
    private static readonly ParticleEffect Glitter = new()
    {
        IsLooping = true,
        IsLocal = true,
        Rate = 5,
        Shape = EmissionShape.Box,
        Extent = new Vector2(250, 220),
        Lifetime = (0.7f, 1.3f),
        Size = (18, 46),
        Rotation = (0, 90),
        Spin = (-50, 50),
        SizeOverLife = [0, 1, 0],
        Colours = [Colour.Hex(0xFFF4B0), Colour.Hex(0xFFE27A), Colour.White],
    };

    /// <param name="picture">The picture on which the sparkles appear.</param>
    public static Component Over(Component picture)
    {
        var place = Build.New("Sparkles");
        var system = place.Add(new ParticleSystem(Glitter) { Sprites = [Resources.Pictures["effect-sparkle"]] });
        var sparkles = place.Add(new UIParticleRenderer(system));
        picture.With(sparkles, 0.5f, 0.5f);
        return sparkles;
    }
}
