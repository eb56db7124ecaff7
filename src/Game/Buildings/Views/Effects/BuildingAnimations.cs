using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>The animations on a building on an island, shown while it is in use.</summary>
public sealed class BuildingAnimations : PictureAnimations
{
    private readonly List<Renderer> _renderers = [];

    /// <param name="sortingOrder">The sorting order of the building.</param>
    public void SetSortingOrder(int sortingOrder)
    {
        foreach (var renderer in _renderers)
            renderer.SortingOrder = sortingOrder + 1;
    }

    protected override void Clear()
    {
        base.Clear();
        _renderers.Clear();
    }

    protected override AnimatedSpriteBase AddSprite(Vector2 position, Sprite firstFrame, Colour colour)
    {
        var place = AddPlace(position);
        var renderer = place.Add(new SpriteRenderer { Sprite = firstFrame, Colour = colour });
        _renderers.Add(renderer);
        return place.Add(new AnimatedSprite(renderer));
    }

    protected override void AddSmoke(Vector2 position) => _renderers.Add(TownEffects.ChimneySmoke.AddTo(AddPlace(position), Colour.White));

    private SceneObject AddPlace(Vector2 position)
    {
        var place = new SceneObject("Place", Object);
        place.Transform.Position = new Vector3(position, 0);
        return place;
    }
}
