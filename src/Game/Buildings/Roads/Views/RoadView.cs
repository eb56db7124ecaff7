using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>Shows a piece of road.</summary>
public sealed class RoadView : GridObjectView
{
    public static readonly Template<RoadView> Template = new(() =>
    {
        var root = new SceneObject("Road");
        return root.Add(new RoadView { RoadRenderer = RoadRenderer.Create(root) });
    });

    private Road _road = null!;

    public required RoadRenderer RoadRenderer { get; init; }

    public void Initialize(Road road, IsometricGridView isometricGridView)
    {
        base.Initialize(road, isometricGridView);
        _road = road;
        _road.RoadTileChangedEvent += UpdateSprites;
        UpdateSprites();
    }

    protected override void OnDestroyed()
    {
        _road.RoadTileChangedEvent -= UpdateSprites;
        base.OnDestroyed();
    }

    private void UpdateSprites() => RoadRenderer.UpdateSprites(_road);
}
