using System.Numerics;

namespace Harborside.Engine;

/// <summary>A value between 0 and a maximum, which the player sets by dragging or with the arrow keys.</summary>
public class Slider : Control, IDragBegin, IDrag, IKeyHandler
{
    private float _value;

    public event Action<float>? Changed;

    public float Max
    {
        get;
        set
        {
            field = value;
            UpdateAnchors();
        }
    } = 1;

    /// <summary>Whether the value is always a whole number.</summary>
    public bool IsWhole { get; init; }

    /// <summary>Marks the value: its anchors move it between the ends of its parent.</summary>
    public UIRect? Handle { get; init; }

    /// <summary>A bar that stretches from the lower end of its parent to the value.</summary>
    public UIRect? Filling { get; init; }

    public float Value
    {
        get => _value;
        set => SetValue(value, tells: true);
    }

    /// <summary>The value as a fraction of the range.</summary>
    public float Share
    {
        get => Max > 0 ? _value / Max : 0;
        set => Value = Math.Clamp(value, 0, 1) * Max;
    }

    public void SetValue(float value, bool tells)
    {
        value = Math.Clamp(IsWhole ? MathF.Round(value) : value, 0, Max);
        if (value == _value)
            return;
        _value = value;
        UpdateAnchors();
        if (tells)
            Changed?.Invoke(value);
    }

    void IDragBegin.OnDragBegin(Pointer pointer) => OnPressed(pointer);

    void IDrag.OnDrag(Pointer pointer) => OnPressed(pointer);

    bool IKeyHandler.OnKey(in InputEvent input)
    {
        if (input is not { Kind: InputKind.KeyDown, Key: Key.Left or Key.Right } || !IsUsable)
            return false;
        Value += (input.Key == Key.Right ? 1 : -1) * (IsWhole ? 1 : Max / 20);
        return true;
    }

    protected override void OnPressed(Pointer pointer)
    {
        if (!IsUsable || pointer.Press.Camera is not { } camera)
            return;
        var track = (Handle?.Parent ?? Transform) as UIRect;
        var point = track!.ToLocal(camera.ScreenToWorld(pointer.Position, track.WorldDepth));
        Share = (point.X - track.Rect.X) / Math.Max(1, track.Size.X);
    }

    protected internal override void OnCreated() => UpdateAnchors();

    private void UpdateAnchors()
    {
        if (Handle != null)
            (Handle.AnchorMin, Handle.AnchorMax) = (Handle.AnchorMin with { X = Share }, Handle.AnchorMax with { X = Share });
        if (Filling != null)
            Filling.AnchorMax = new Vector2(Share, Filling.AnchorMax.Y);
    }
}
