using System.Collections;
using System.Numerics;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>
/// Shows anything that stands on tiles, roads apart, and tells it what the player's fingers do to it. While the town is hidden, a coloured
/// footprint takes the place of the picture.
/// </summary>
public class GridTileView : GridObjectView
{
    // Long enough that nobody picks up a house who aims at what drives past it.
    private const float LongPressDelay = 0.35f;

    // Neighbours' footprints don't touch.
    private const float UnderlayScaleOffset = 0.05f;

    private BuildingUnderlay? _underlay;
    private Routine? _pulseColorRoutine;
    private Material _materialBeforePulse = Material.Plain;

    /// <summary>For those that make their pictures themselves.</summary>
    protected GridTileView(IGridObject tile, IsometricGridView grid)
        : base(tile, grid)
    {
    }

    /// <param name="picture">Can be tapped. Where it is missing, nothing is seen.</param>
    public GridTileView(IGridObject tile, IsometricGridView grid, string picture)
        : this(tile, grid)
    {
        if (Resources.Pictures.Contains(picture))
            RendererGroup = GridObjectRendererGroup.CreateTappable(Object, picture);
    }

    /// <summary>Whether it stands on water.</summary>
    public bool IsAfloat => IsometricGridView.IsometricGrid.GetSurfaceType(GridObject.Area.Index) is SurfaceType.Water;

    /// <summary>Where plings go.</summary>
    protected SceneObject PlingParent => IsometricGridView.OverlayManager.Object;

    /// <summary>False for what is seen even while the town is hidden.</summary>
    protected virtual bool CanHide => true;

    /// <summary>The colour of its footprint; a clear one for nothing.</summary>
    protected virtual Colour UnderlayColor => Colour.Clear;

    /// <param name="pointerPosition">On the screen, as in <see cref="OnDrag"/>.</param>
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

    /// <summary>Lets the picture shine in a colour and fade again, which takes twice the duration.</summary>
    public void PulseColor(Colour color, float duration)
    {
        StopPulseRoutine();
        if (Object.IsActiveInScene && RendererGroup != null)
            _pulseColorRoutine = StartRoutine(PulseRoutine(RendererGroup, color, duration));
    }

    protected virtual void OnLongPressed() => GridObject.OnLongPressed();

    /// <summary>The town was hidden or comes back. Also called in the beginning.</summary>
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
        if (_pulseColorRoutine == null)
            return;
        _pulseColorRoutine.Stop();
        _pulseColorRoutine = null;
        RendererGroup!.MainRenderer.Material = _materialBeforePulse;
        RendererGroup.SetColor(Colour.White);
    }

    private IEnumerator PulseRoutine(GridObjectRendererGroup pictures, Colour color, float duration)
    {
        _materialBeforePulse = pictures.MainRenderer.Material;
        pictures.SetMaterial(MaterialType.Sprite_AddColor);
        for (var time = 0f; time < duration;)
        {
            time += IsometricGridView.Dependencies.Timing.GetDeltaTime(DeltaTimeType.Animation) / 2;
            var strength = Math.Clamp(MathF.Min(time, duration - time), 0, 1);
            pictures.SetColor(color * new Colour(strength, strength, strength, strength));
            yield return null;
        }
        StopPulseRoutine();
    }
}
