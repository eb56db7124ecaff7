using System.Numerics;

namespace Harborside.Game.Buildings;

/// <summary>The animations on a building on an island, shown while it is in use.</summary>
public sealed class BuildingAnimations : PictureAnimations<BuildingSpriteChild>
{
    private readonly List<Renderer> _smoke = [];

    protected override IGlobalSceneObjectPool<BuildingSpriteChild> Pool => GlobalObjectPools.BuildingSpriteChildObjectPool;

    /// <param name="sortingOrder">The sorting order of the building.</param>
    public void SetSortingOrder(int sortingOrder)
    {
        foreach (var renderer in Children.Select(static child => child.Renderer).Concat(_smoke))
            renderer.SortingOrder = sortingOrder + 1;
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
