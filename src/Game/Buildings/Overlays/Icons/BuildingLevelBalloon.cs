using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>Shows the level of a building. A click offers the next upgrade, and never collects profit.</summary>
public sealed class BuildingLevelBalloon : ButtonGridTileIcon
{
    private readonly LevelLabelView _label;

    // The highest priority, because the player has switched the levels on to compare all buildings.
    public BuildingLevelBalloon(SceneObject root)
        : base(root, priority: 110, GridTileIconAssetCollection.AddPart(root))
    {
        var level = GridTileIconAssetCollection.Put(
            Button.Object, Build.Heading().White().Middle().Wide(GridTileIconAssetCollection.BalloonSize), 0.5f, 0.56f);
        Button.Object.Add(new OverlayTextFader(Button.Object.Add(new CanvasGroup())));
        _label = root.Add(new LevelLabelView(Button.Object.Get<Image>()!, level));
    }

    public override bool ShowWhileTilesHidden => true;

    public void Initialize(int level, Action onClicked)
    {
        _label.Initialize(level);
        Initialize(onClicked);
    }
}
