using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>A swinging bin above a building that is being demolished.</summary>
public sealed class DemolishIcon(SceneObject root) : ButtonGridTileIcon(root, priority: 100)
{
    private readonly Tweener _swing = GridTileIconAssetCollection.AddIcon(root, "bin").Object.Add(
        new Tweener(Tween.Rotation(-7, 7).Over(0.5f, Ease.ThereAndBack)) { Loop = true });

    protected override void OnStateChanged(VisibilityStatus state)
    {
        if (state is VisibilityStatus.Showing)
            _swing.PlayIfStopped();
        else
            _swing.StopAndReset();
    }
}
