using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>Shows the level of a building.</summary>
public sealed class BuildingLevelBalloon : ButtonGridTileIcon
{
    private readonly LevelLabelView _label;

    // The highest priority, because the player has switched the levels on to compare all buildings.
    public BuildingLevelBalloon(SceneObject root)
        : base(root, priority: 110)
    {
        var level = GridTileIconAssetCollection.Put(root, Build.Heading().White().Middle().Wide(GridTileIconAssetCollection.BalloonSize), 0.5f, 0.56f);
        root.Add(new OverlayTextFader(root.Add(new CanvasGroup())));
        _label = root.Add(new LevelLabelView(GridTileIconAssetCollection.AddBalloon(root), level));
    }

    public override bool ShowWhileTilesHidden => true;

    public void Initialize(Action? onClicked, int level)
    {
        Initialize(onClicked);
        _label.Initialize(level);
    }
}
