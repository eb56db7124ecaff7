using System.Numerics;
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
        balloon ??= root;
        (balloon.Get<Graphic>() ?? GridTileIconAssetCollection.AddBalloon(balloon)).CatchesPointer = true;
        Button = balloon.Add(new Button { TakesFocus = false });
        Button.Clicked += OnClicked;
        root.Add(this);
    }

    public Button Button { get; }

    /// <summary>Whether a tap takes something at once. What only opens a window can be tapped no farther than it is seen.</summary>
    public bool HasSomethingToTake
    {
        get;
        set
        {
            field = value;
            if (value)
                Button.Object.Get<Image>()?.Outline = null;
        }
    }

    /// <summary>How far beside it a click is still meant for it, as a share of the screen's height.</summary>
    public virtual float Reach => 0.02f;

    /// <param name="onClicked">Without it the icon is only there to be seen.</param>
    public void Initialize(Action? onClicked)
    {
        _onClicked = onClicked;
        Button.IsInteractable = onClicked != null;
    }

    /// <param name="position">On the screen.</param>
    /// <param name="distance">How far beside it the position is, in the world.</param>
    public bool IsInReach(Vector2 position, out float distance)
    {
        distance = float.PositiveInfinity;
        if (!IsVisible || !Button.IsLive || !Button.IsUsable || Object.GetInParents<OverlayManager>()?.Camera is not { } camera)
            return false;
        var (area, point) = (Button.Object.Rect, camera.ScreenToWorld(position));
        distance = Vector2.Distance(point, Vector2.Clamp(point, area.ToWorld(area.Rect.Min), area.ToWorld(area.Rect.Max)));
        return distance <= Reach * 2 * camera.HalfHeight;
    }

    protected virtual void OnClicked() => _onClicked?.Invoke();
}
