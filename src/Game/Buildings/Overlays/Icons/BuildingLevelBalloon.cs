using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>Shows the level of a building.</summary>
public sealed class BuildingLevelBalloon : GridTileIcon
{
    private readonly LevelLabelView _label;

    public BuildingLevelBalloon(SceneObject root)
    {
        // The highest priority, because the player has switched the levels on to compare all buildings.
        (Tweener, Priority) = (GridTileIconAssetCollection.AddPop(root), 110);
        var balloon = GridTileIconAssetCollection.AddBalloon(root);
        var level = GridTileIconAssetCollection.Put(root, Build.Heading().White().Middle().Wide(GridTileIconAssetCollection.BalloonSize), 0.5f, 0.56f);
        root.Add(new OverlayTextFader(root.Add(new CanvasGroup())));
        _label = root.Add(new LevelLabelView(balloon, level));
        root.Add(this);
    }

    public override bool ShowWhileTilesHidden => true;

    public void Initialize(int level) => _label.Initialize(level);
}
