using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.World;

namespace Harborside.Game.CityLife;

/// <summary>An animal or a boat that exists only in the view of an island. The player can't click it.</summary>
internal sealed class Creature
{
    private readonly GridObjectRendererGroup _pictures;
    private readonly Dictionary<string, (IReadOnlyList<Sprite> Body, IReadOnlyList<Sprite> Shadow)> _frames = [];
    private readonly string _key;

    public Creature(SceneObject parent, string key, SortingLayer layer = SortingLayer.GridObjects)
    {
        _key = key;
        _pictures = new GridObjectRendererGroup(new SceneObject(key, parent));
        _pictures.SetSortingLayer(layer);
        _pictures.ShadowRenderer.SortingLayer = SortingLayer.MovingShadows;
        IsHidden = true;
    }

    public bool IsHidden
    {
        get;
        set
        {
            field = value;
            _pictures.SetHidden(value);
        }
    }

    /// <param name="heading">The direction of movement on the screen: "se", "sw", "nw" or "ne".</param>
    public void Show(string heading, int frame, GridPoint place) => Show(
        heading, frame, IsometricGridView.GridPointToLocalPosition(place) + new Vector2(0, IsometricGridView.ElementSize.Y),
        GridObjectBaseView.GetSortingOrder(place));

    public void Show(string heading, int frame, Vector2 place, int sortingOrder)
    {
        if (!_frames.TryGetValue(heading, out var frames))
        {
            var name = $"{_key}-{heading}";
            _frames[heading] = frames = (Resources.Pictures.GetFrames(name), Resources.Pictures.GetFrames($"{name}-shadow"));
        }
        _pictures.MainRenderer.Sprite = frames.Body[frame % frames.Body.Count];
        _pictures.ShadowRenderer.Sprite = frames.Shadow[frame % frames.Shadow.Count];
        _pictures.Transform.Position = new Vector3(place, 0);
        _pictures.SetSortingOrder(sortingOrder);
    }
}
