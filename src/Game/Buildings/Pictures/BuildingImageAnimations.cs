using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>The animations on the picture of a building in the interface.</summary>
public sealed class BuildingImageAnimations : PictureAnimations
{
    private readonly CanvasGroup _group = new();

    /// <param name="picture">The picture of the building, with its pivot in the lower left corner.</param>
    public BuildingImageAnimations(Image picture)
    {
        var root = new SceneObject("Life", CreatePoint(), picture.Object);
        (root.Rect.AnchorMin, root.Rect.AnchorMax) = (Vector2.Zero, Vector2.Zero);
        root.Add(_group);
        root.Add(this);
    }

    public bool IsSeen
    {
        set => _group.Alpha = value ? 1 : 0;
    }

    /// <param name="origin">The position of the building relative to the lower left corner of the picture.</param>
    /// <param name="scale">The size relative to the building on the island.</param>
    public void Place(Vector2 origin, float scale) => (Object.Rect.AnchoredPosition, Transform.Scale) = (origin, new Vector2(scale));

    protected override AnimatedSpriteBase AddSprite(Vector2 position, Sprite firstFrame, Colour colour)
    {
        var place = AddPlace(position);
        (place.Rect.Pivot, place.Rect.Size) = (firstFrame.Pivot, firstFrame.Size);
        return place.Add(new AnimatedSpriteImage(place.Add(new Image { Sprite = firstFrame, Colour = colour })));
    }

    protected override void AddSmoke(Vector2 position)
    {
        var (place, effect) = (AddPlace(position), TownEffects.ChimneySmoke);
        var particles = place.Add(new ParticleSystem(effect.Particles with { IsLocal = true })
        {
            Sprites = [Resources.Pictures[effect.Picture]],
        });
        place.Add(new UIParticleRenderer(particles));

        // Emits the first smoke at once, because popups may be open for only a short time.
        particles.Step(1 / effect.Particles.Rate);
    }

    private SceneObject AddPlace(Vector2 position)
    {
        var place = new SceneObject("Place", CreatePoint(), Object);
        place.Rect.AnchoredPosition = position;
        return place;
    }

    private static UIRect CreatePoint() => new() { SizeDelta = Vector2.Zero };
}
