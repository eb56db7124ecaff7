using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>The animations on the picture of a building in the interface.</summary>
public sealed class BuildingImageAnimations : PictureAnimations<BuildingImageChild>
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

    protected override IGlobalSceneObjectPool<BuildingImageChild> Pool => GlobalObjectPools.BuildingImageChildObjectPool;

    public bool IsSeen
    {
        set => _group.Alpha = value ? 1 : 0;
    }

    /// <param name="origin">The position of the building relative to the lower left corner of the picture.</param>
    /// <param name="scale">The size relative to the building on the island.</param>
    public void Place(Vector2 origin, float scale) => (Object.Rect.AnchoredPosition, Transform.Scale) = (origin, new Vector2(scale));

    protected override void AddSmoke(Vector2 position)
    {
        var (place, effect) = (new SceneObject("Smoke", CreatePoint(), Object), TownEffects.ChimneySmoke);
        place.Rect.AnchoredPosition = position;
        var particles = place.Add(new ParticleSystem(effect.Particles with { IsLocal = true })
        {
            Sprites = [Resources.Pictures[effect.Picture]],
        });
        place.Add(new UIParticleRenderer(particles));

        // Emits the first smoke at once, because popups may be open for only a short time.
        particles.Step(1 / effect.Particles.Rate);
    }

    private static UIRect CreatePoint() => new() { SizeDelta = Vector2.Zero };
}
