using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>The animations on a building on an island.</summary>
public sealed class BuildingAnimations : PictureAnimations<BuildingSpriteChild>
{
    private readonly List<Renderer> _smoke = [];

    protected override IGlobalSceneObjectPool<BuildingSpriteChild> Pool => GlobalObjectPools.BuildingSpriteChildObjectPool;

    /// <summary>Draws the animations right in front of the picture of the building.</summary>
    public void PutInFront(SpriteRenderer picture)
    {
        foreach (var renderer in Children.Select(static child => child.Renderer).Concat(_smoke))
            (renderer.SortingLayer, renderer.SortingOrder) = (picture.SortingLayer, picture.SortingOrder + 1);
    }

    public void SetColor(Colour colour)
    {
        foreach (var child in Children)
            child.SetColor(colour);
    }

    public void SetMaterial(MaterialType type)
    {
        foreach (var child in Children)
            child.Renderer.ApplyMaterial(type);
    }

    public void SetPaused(bool paused)
    {
        foreach (var child in Children)
            child.SetPaused(paused);
    }

    protected override void Clear()
    {
        base.Clear();
        _smoke.Clear();
    }

    protected override void AddSmoke(Vector2 position)
    {
        var place = new SceneObject("Smoke", Object);
        place.Transform.Position = new Vector3(position, 0);
        _smoke.Add(TownEffects.ChimneySmoke.AddTo(place, Colour.White));
    }
}
