using System.Numerics;

namespace Harborside.Game.Buildings;

/// <summary>An icon that can be clicked.</summary>
public class ButtonGridTileIcon : GridTileIcon
{
    // A share of the screen's height, because icons are small when the camera is far away.
    private const float Margin = 0.02f;

    private readonly Graphic _area;
    private Action? _onClicked;

    /// <param name="root">The object of the icon.</param>
    /// <param name="balloon">The part that can be clicked. By default the whole icon.</param>
    public ButtonGridTileIcon(SceneObject root, int priority, SceneObject? balloon = null)
    {
        (Tweener, Priority) = (GridTileIconAssetCollection.AddPop(root), priority);
        balloon ??= root;
        _area = balloon.Get<Graphic>() ?? GridTileIconAssetCollection.AddBalloon(balloon);
        _area.CatchesPointer = true;
        Button = balloon.Add(new Button { TakesFocus = false });
        Button.Clicked += OnClicked;
        root.Add(this);
    }

    public Button Button { get; }

    /// <param name="onClicked">If null, clicks reach what is behind the icon.</param>
    public void Initialize(Action? onClicked)
    {
        _onClicked = onClicked;
        Button.IsInteractable = _area.CatchesPointer = onClicked != null;
    }

    /// <summary>Whether a pointer that passes this position touches the icon, or nearly.</summary>
    /// <param name="position">In pixels of the screen.</param>
    public bool IsInReach(Vector2 position)
    {
        if (!IsVisible || !Button.IsLive || !Button.IsUsable || Object.GetInParents<OverlayManager>()?.Camera is not { } camera)
            return false;
        var (area, point) = (Button.Object.Rect, camera.ScreenToWorld(position));
        var nearest = Vector2.Clamp(point, area.ToWorld(area.Rect.Min), area.ToWorld(area.Rect.Max));
        return Vector2.Distance(point, nearest) <= Margin * 2 * camera.HalfHeight;
    }

    /// <summary>Called when the player drags the pointer across the icon.</summary>
    public virtual void Swipe() => Button.Click();

    protected virtual void OnClicked() => _onClicked?.Invoke();
}
