using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>Something that floats above a tile. It fades in and out, and goes for good when it is removed.</summary>
public class GridTileIcon : VisibilityStateMachine
{
    private bool _isRemoved;
    private float _lift;

    /// <summary>The greater one wins where only one icon may show.</summary>
    public int Priority { get; init; }

    /// <summary>Whether it is seen while the player looks at the ground.</summary>
    public virtual bool ShowWhileTilesHidden => false;

    /// <summary>Whether it is as large as what it belongs to, instead of standing on its top.</summary>
    public virtual bool SpansPicture => false;

    /// <summary>How much higher it stands than alone, because there is something below it.</summary>
    public void SetLift(float lift)
    {
        Object.Rect.AnchoredPosition += new Vector2(0, lift - _lift);
        _lift = lift;
    }

    public void Leave()
    {
        _isRemoved = true;

        // What is on its way out keeps nobody from what stands behind it.
        (Object.Get<CanvasGroup>() ?? Object.Add(new CanvasGroup())).BlocksPointers = false;
        if (IsVisible)
            RemoveIcon();
        else
            OnIconRemoved();
    }

    /// <summary>How it leaves the player's sight.</summary>
    protected virtual void RemoveIcon() => Hide();

    protected virtual void OnIconRemoved() => Object.Destroy();

    protected override void OnHidden()
    {
        if (_isRemoved)
            OnIconRemoved();
    }
}
