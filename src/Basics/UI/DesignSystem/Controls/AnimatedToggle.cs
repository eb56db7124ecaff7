using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>An on/off switch with a sliding knob.</summary>
public sealed class AnimatedToggle : Toggle
{
    private const float SlideSeconds = 0.1f;

    private readonly OnOffGraphic _groove = Build.New("Toggle").Add(new OnOffGraphic { CatchesPointer = true });
    private readonly UIRect _knob = new() { SizeDelta = new Vector2(50) };

    // Each beside the knob. Not all players can tell the colours apart.
    private readonly QVBText _onText = CreateWord("switch_on"), _offText = CreateWord("switch_off");

    public AnimatedToggle()
    {
        _groove.Lay(_onText, new Insets(9, 0, 53, 0)).Lay(_offText, new Insets(53, 0, 9, 0));
        new SceneObject("Knob", _knob, _groove.Object).Add(new Plate { Face = Colour.Hex(0xF2F7FC), Radius = 25 });
        _groove.Object.Add(this);
    }

    public void Toggle(bool active, bool animated)
    {
        if (animated)
            ToggleAnimated(active);
        else
            ToggleInstant(active);
    }

    public void ToggleAnimated(bool active) => IsOn = active;

    /// <summary>Switches without an animation, for a view that has just been opened.</summary>
    public void ToggleInstant(bool active)
    {
        IsOn = active;
        Show(active ? 1 : 0);
    }

    protected override void OnUpdate()
    {
        _groove.IsUsable = IsUsable;
        _groove.HasRing = HasFocus && Application.Current.Events.Focus.IsVisible;
        _groove.Lit = Motion.Towards(_groove.Lit, State == ControlState.Hovered ? 1 : 0, SlideSeconds);
        Show(Motion.Towards(_groove.On, IsOn ? 1 : 0, SlideSeconds));
    }

    protected override void OnCreated() => Show(IsOn ? 1 : 0);

    private void Show(float on)
    {
        _groove.On = on;
        var x = TextDirection.IsRightToLeft ? 1 - on : on;
        _knob.AnchorMin = new(x, 0.5f);
        _knob.AnchorMax = new(x, 0.5f);
        _knob.Pivot = new(x, 0.5f);
        (_onText.Object.IsActive, _offText.Object.IsActive) = (IsOn, !IsOn);
    }

    private static QVBText CreateWord(string key) => Build.Text(key, new TextSize(20, true)).Ink(Palette.Navy).Middle();
}
