using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>Tells from which level on something is open.</summary>
public sealed class UnlockAtLevelBalloon(SceneObject root) : ButtonGridTileIcon(root, priority: 40)
{
    private readonly Sign _star = GridTileIconAssetCollection.Put(root, Build.Star(size: 62), 0.5f, 0.58f);

    public void Initialize(Action? onClicked, int unlockLevel)
    {
        Initialize(onClicked);
        _star.Words!.LocalizedString = Localization.Integer(unlockLevel, NumberFormatting.None);
    }
}
