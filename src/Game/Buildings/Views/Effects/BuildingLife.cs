using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>What moves on a building of the island while it is in use.</summary>
public sealed class BuildingLife : PictureLife
{
    private readonly List<Renderer> _renderers = [];

    /// <param name="sortingOrder">That of the building.</param>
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

    protected override SceneObject AddPlace(string name, Vector2 position)
    {
        var place = new SceneObject(name, Object);
        place.Transform.Position = new Vector3(position, 0);
        return place;
    }

    protected override AnimatedSpriteBase AddSprite(SceneObject place, Sprite look, Colour colour)
    {
        var renderer = place.Add(new SpriteRenderer { Colour = colour });
        _renderers.Add(renderer);
        return place.Add(new AnimatedSprite(renderer));
    }

    protected override void AddEffect(SceneObject place, TownEffect effect, Colour colour) => _renderers.Add(effect.AddTo(place, colour));
}
