using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>Shows the player's level at which something is unlocked.</summary>
public sealed class UnlockAtLevelBalloon(SceneObject root) : ButtonGridTileIcon(root, priority: 40)
{
    private readonly IconLabel _star = GridTileIconAssetCollection.Put(root, Build.Star(size: 62), 0.5f, 0.58f);

    public void Initialize(Action? onClicked, int unlockLevel)
    {
        Initialize(onClicked);
        _star.Words!.LocalizedString = Localization.Integer(unlockLevel, NumberFormatting.None);
    }
}
