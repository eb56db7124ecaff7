using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>The level of a building. It can be tapped like the building itself.</summary>
public sealed class BuildingLevelBalloon : ButtonGridTileIcon
{
    private readonly LevelLabelView _label;

    // Whoever asks for levels wants to see all of them.
    public BuildingLevelBalloon(SceneObject root)
        : base(root, priority: 110, GridTileIconAssetCollection.AddPart(root))
    {
        var level = GridTileIconAssetCollection.Put(
            Button.Object, Build.Heading().White().Middle().Wide(GridTileIconAssetCollection.BalloonSize), 0.5f, 0.56f);
        _label = root.Add(new LevelLabelView(Button.Object.Get<Image>()!, level));
    }

    public override bool ShowWhileTilesHidden => true;

    public void Initialize(int level, Action onClicked)
    {
        _label.Initialize(level);
        Initialize(onClicked);
    }
}
