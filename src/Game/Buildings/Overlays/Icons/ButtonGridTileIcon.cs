using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>An icon that can be clicked.</summary>
public class ButtonGridTileIcon : GridTileIcon
{
    private Action? _onClicked;

    /// <param name="root">The object of the icon.</param>
    /// <param name="balloon">The part that can be clicked. By default the whole icon.</param>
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

    /// <summary>
    /// Whether a click collects something at once. Such an icon can be clicked anywhere in its rectangle, not only inside its outline.
    /// </summary>
    public bool IsCollectable
    {
        get;
        set
        {
            field = value;
            if (value)
                Button.Object.Get<Image>()?.Outline = null;
        }
    }

    /// <summary>How far beside the icon a click still counts, as a share of the screen's height.</summary>
    public virtual float ClickMargin => 0.02f;

    /// <param name="onClicked">If null, the icon can't be clicked.</param>
    public void Initialize(Action? onClicked)
    {
        _onClicked = onClicked;
        Button.IsInteractable = onClicked != null;
    }

    /// <param name="position">In pixels of the screen.</param>
    /// <param name="distance">Distance to the icon in world units; 0 inside it.</param>
    public bool IsInReach(Vector2 position, out float distance)
    {
        distance = float.PositiveInfinity;
        if (!IsVisible || !Button.IsLive || !Button.IsUsable || Object.GetInParents<OverlayManager>()?.Camera is not { } camera)
            return false;
        var (area, point) = (Button.Object.Rect, camera.ScreenToWorld(position));
        distance = Vector2.Distance(point, Vector2.Clamp(point, area.ToWorld(area.Rect.Min), area.ToWorld(area.Rect.Max)));
        return distance <= ClickMargin * 2 * camera.HalfHeight;
    }

    /// <summary>Called when the player drags the pointer across the icon.</summary>
    public virtual void Swipe() => Button.Click();

    protected virtual void OnClicked() => _onClicked?.Invoke();
}
