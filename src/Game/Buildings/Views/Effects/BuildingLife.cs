using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>What moves on a building while it is in use: smoke, flags and lamps, wherever its picture asks for them.</summary>
public sealed class BuildingLife : Component
{
    private readonly List<Renderer> _renderers = [];
    private string _picture = "";

    public void Show(string picture)
    {
        if (_picture == picture)
            return;
        _picture = picture;
        _renderers.Clear();
        while (Object.Children is [var first, ..])
            first.Destroy();
        foreach (var mark in Resources.Pictures.GetMarks(picture))
            _renderers.Add(Create(mark));
    }

    /// <param name="sortingOrder">That of the building.</param>
    public void SetSortingOrder(int sortingOrder)
    {
        foreach (var renderer in _renderers)
            renderer.SortingOrder = sortingOrder + 1;
    }

    private Renderer Create(PictureMark mark)
    {
        var place = new SceneObject(mark.Kind, Object);
        place.Transform.Position = new Vector3(mark.X, mark.Y, 0);
        return mark.Kind switch
        {
            "flag" => AddFlag(place, Colour.Hex(mark.Colour)),
            "glow" => TownEffects.Beacon.AddTo(place, Colour.Hex(mark.Colour)),
            _ => TownEffects.ChimneySmoke.AddTo(place, Colour.White),
        };
    }

    private static SpriteRenderer AddFlag(SceneObject place, Colour colour)
    {
        var cloth = place.Add(new SpriteRenderer { Colour = colour });
        place.Add(new AnimatedSprite(cloth)
        {
            Definition = new AnimatedSpriteDefinition { Sprites = Resources.Pictures.GetFrames("effect-flag"), FPS = 7 },
        });
        return cloth;
    }
}
