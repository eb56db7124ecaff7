using System.Collections;
using System.Numerics;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>
/// The view of anything on the grid except roads. It passes presses, clicks and drags on to the object. While buildings are hidden, a
/// coloured footprint replaces the picture.
/// </summary>
public class GridTileView : GridObjectView
{
    // In seconds: long enough that aiming at a passing vehicle doesn't lift the building behind it.
    private const float LongPressDelay = 0.35f;

    // In tiles: leaves a gap between the footprints of neighbours.
    private const float UnderlayScaleOffset = 0.05f;

    private BuildingUnderlay? _underlay;
    private Routine? _pulseColorRoutine;
    private SpriteRenderer? _glow;

    // The share of the glow's time that has passed.
    private float _glowTime;

    /// <summary>For derived classes that create their pictures themselves.</summary>
    protected GridTileView(IGridObject tile, IsometricGridView grid)
        : base(tile, grid)
    {
    }

    /// <param name="picture">A clickable picture. If it doesn't exist, the view stays empty.</param>
    public GridTileView(IGridObject tile, IsometricGridView grid, string picture)
        : this(tile, grid)
    {
        if (Resources.Pictures.Contains(picture))
            RendererGroup = GridObjectRendererGroup.CreateTappable(Object, picture);
    }

    protected SceneObject PlingParent => IsometricGridView.OverlayManager.Object;

    /// <summary>False for objects that stay visible while buildings are hidden.</summary>
    protected virtual bool CanHide => true;

    /// <summary>The colour of the footprint; a transparent one for no footprint.</summary>
    protected virtual Colour UnderlayColor => Colour.Clear;

    /// <param name="pointerPosition">On the screen in pixels, as in <see cref="OnDrag"/>.</param>
    public virtual void OnPressDown(Vector2 pointerPosition)
    {
        if (!this.IsInvoking(OnLongPressed))
            this.Invoke(OnLongPressed, LongPressDelay);
        GridObject.OnPressDown(pointerPosition);
    }

    public void OnPressUp()
    {
        this.CancelInvoke(OnLongPressed);
        GridObject.OnPressUp();
    }

    public virtual void OnDrag(Vector2 pointerPosition)
    {
        this.CancelInvoke(OnLongPressed);
        GridObject.OnDrag(pointerPosition);
    }

    public virtual void OnPressed() => GridObject.OnPressed();

    /// <summary>Makes the picture glow in a colour. The glow rises and fades, which together take twice the given duration.</summary>
    public void PulseColor(Colour color, float duration)
    {
        _pulseColorRoutine?.Stop();
        if (Object.IsActiveInScene && RendererGroup != null)
            _pulseColorRoutine = StartRoutine(PulseRoutine(RendererGroup.MainRenderer, color, duration));
    }

    protected virtual void OnLongPressed() => GridObject.OnLongPressed();

    /// <summary>Called when buildings are hidden or shown again, and once after creation.</summary>
    protected internal virtual void OnHiddenChanged(bool hidden)
    {
        if (CanHide)
            RendererGroup?.SetHidden(hidden);
        if (hidden && _underlay == null && UnderlayColor.A > 0)
            _underlay = new BuildingUnderlay(Object, UnderlayColor, GridObject.Area.Size, UnderlayScaleOffset);
        if (_underlay != null)
            _underlay.Object.IsActive = hidden;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        OnHiddenChanged(IsometricGridView.TilesHidden);
    }

    protected override void OnDisabled() => StopPulseRoutine();

    private void StopPulseRoutine()
    {
        _pulseColorRoutine?.Stop();
        _glowTime = 0;
        _glow?.IsEnabled = false;
    }

    // The glow is drawn over the picture, which keeps its own colours. If the last glow is still fading, it rises again from there: buildings in
    // the reach of several landmarks must not flicker.
    private IEnumerator PulseRoutine(SpriteRenderer picture, Colour color, float duration)
    {
        _glow ??= picture.Object.Add(new SpriteRenderer { Material = MaterialAssetCollection.GetAsset(MaterialType.Sprite_AddColor).Material });
        for (_glowTime = MathF.Min(_glowTime, 1 - _glowTime); _glowTime < 1;)
        {
            _glowTime = MathF.Min(1, _glowTime + (IsometricGridView.Dependencies.Timing.GetDeltaTime(DeltaTimeType.Animation) / 2 / duration));
            _glow.Sprite = picture.Sprite;
            _glow.SortingOrder = picture.SortingOrder;
            _glow.IsEnabled = picture.IsEnabled;
            _glow.Colour = color.WithAlpha(Ease.ThereAndBack(_glowTime));
            yield return null;
        }
        StopPulseRoutine();
    }
}
