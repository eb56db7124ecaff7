using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>A balloon that can be tapped.</summary>
public class ButtonGridTileIcon : GridTileIcon
{
    private Action? _onClicked;

    /// <param name="root">What stands above the tile.</param>
    /// <param name="balloon">The part of it that can be tapped, if it isn't all of it.</param>
    public ButtonGridTileIcon(SceneObject root, int priority, SceneObject? balloon = null)
    {
        (Tweener, Priority) = (GridTileIconAssetCollection.AddPop(root), priority);
        GridTileIconAssetCollection.AddBalloon(balloon ?? root).CatchesPointer = true;
        Button = (balloon ?? root).Add(new Button { TakesFocus = false });
        Button.Clicked += OnClicked;
        root.Add(this);
    }

    public Button Button { get; }

    /// <param name="onClicked">Without it the icon is only there to be seen.</param>
    public void Initialize(Action? onClicked)
    {
        _onClicked = onClicked;
        Button.IsInteractable = onClicked != null;
    }

    protected virtual void OnClicked() => _onClicked?.Invoke();
}
