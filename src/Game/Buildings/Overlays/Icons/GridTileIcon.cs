using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>Base of the icons above a tile. An icon that is removed is destroyed after its hiding animation.</summary>
public class GridTileIcon : VisibilityStateMachine
{
    private bool _isRemoved;
    private float _lift;

    /// <summary>If only one icon can be shown, it is the one with the highest priority.</summary>
    public int Priority { get; init; }

    /// <summary>Whether the icon is shown while buildings are hidden.</summary>
    public virtual bool ShowWhileTilesHidden => false;

    /// <summary>Whether the icon covers the picture of its object, instead of standing on the upper edge.</summary>
    public virtual bool SpansPicture => false;

    /// <summary>Raises the icon above others that are shown below it.</summary>
    public void SetLift(float lift)
    {
        Object.Rect.AnchoredPosition += new Vector2(0, lift - _lift);
        _lift = lift;
    }

    public void Remove()
    {
        _isRemoved = true;

        // During the hiding animation, clicks reach what is behind the icon.
        (Object.Get<CanvasGroup>() ?? Object.Add(new CanvasGroup())).BlocksPointers = false;
        if (IsVisible)
            RemoveIcon();
        else
            OnIconRemoved();
    }

    /// <summary>Starts the hiding animation.</summary>
    protected virtual void RemoveIcon() => Hide();

    protected virtual void OnIconRemoved() => Object.Destroy();

    protected override void OnHidden()
    {
        if (_isRemoved)
            OnIconRemoved();
    }
}
