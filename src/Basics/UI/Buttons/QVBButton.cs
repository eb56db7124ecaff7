using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>
/// The button of all views, with different styles for when it can be clicked and when not, and with an animation while it is pressed.
/// </summary>
public class QVBButton(ButtonGraphic body) : Button
{
    private const float PressSeconds = 0.04f, ReleaseSeconds = 0.09f;

    private ButtonSettings _interactableSettings =
        new(ButtonStyleAssetCollection.GetAsset(ButtonStyleType.RectangleLarge_Green), MaterialAssetCollection.GetAsset(MaterialType.UI_Clip));

    private ButtonSettings _uninteractableSettings = new(ButtonStyleSettings.Off, MaterialAssetSettings: null);

    private bool _wasInteractable = true;
    private Tweener? _shakeTweener;

    /// <summary>Raised when the button is enabled or disabled, by itself or by a parent group.</summary>
    public event Action<bool>? InteractableChangedEvent;

    /// <summary>Raised when the player clicks the button while it is disabled.</summary>
    public event Action? RefusedEvent;

    public ButtonGraphic ButtonImage => body;

    /// <summary>The content, which moves down with the surface while the button is pressed.</summary>
    public Component? Content { get; init; }

    public IReadOnlyList<QVBText> Texts { get; init; } = [];

    /// <summary>Small texts without an outline, such as a line above a price.</summary>
    public IReadOnlyList<QVBText> Notes { get; init; } = [];

    public IReadOnlyList<Graphic> Icons { get; init; } = [];

    // Whether the button has a style of its own for being disabled, like tabs, which are disabled while they are selected.
    private bool IsTab => _uninteractableSettings.ButtonStyleSettings != ButtonStyleSettings.Off;

    /// <summary>
    /// Whether the button is disabled because a requirement isn't met. A selected tab can't be clicked either, but isn't locked.
    /// </summary>
    private bool IsLocked => !IsUsable && !IsTab;

    // While a tutorial disables a whole popup, only the selected tab may look selected.
    private bool LooksUsable => IsTab ? IsInteractable : IsUsable;

    public void SetInteractableStyle(ButtonStyleType type)
    {
        if (type != ButtonStyleType.None)
            SetInteractableStyle(ButtonStyleAssetCollection.GetAsset(type));
    }

    public void SetInteractableStyle(ButtonStyleSettings style)
    {
        _interactableSettings = _interactableSettings with { ButtonStyleSettings = style };
        ApplySettings();
    }

    /// <summary>Sets the material of the icons while the button can be clicked.</summary>
    public void SetInteractableStyle(MaterialType type)
    {
        if (type != MaterialType.None)
            SetInteractableStyle(MaterialAssetCollection.GetAsset(type));
    }

    public void SetInteractableStyle(MaterialAssetSettings material)
    {
        _interactableSettings = _interactableSettings with { MaterialAssetSettings = material };
        ApplySettings();
    }

    public void SetUninteractableStyle(ButtonStyleType type)
    {
        if (type != ButtonStyleType.None)
            SetUninteractableStyle(ButtonStyleAssetCollection.GetAsset(type));
    }

    public void SetUninteractableStyle(ButtonStyleSettings style)
    {
        _uninteractableSettings = _uninteractableSettings with { ButtonStyleSettings = style };
        ApplySettings();
    }

    /// <summary>Sets the material of the icons while the button is disabled.</summary>
    public void SetUninteractableStyle(MaterialType type)
    {
        if (type != MaterialType.None)
            SetUninteractableStyle(MaterialAssetCollection.GetAsset(type));
    }

    public void SetUninteractableStyle(MaterialAssetSettings material)
    {
        _uninteractableSettings = _uninteractableSettings with { MaterialAssetSettings = material };
        ApplySettings();
    }

    /// <summary>Gets the settings of the present state.</summary>
    public ButtonSettings GetButtonSettings() => LooksUsable ? _interactableSettings : _uninteractableSettings;

    /// <summary>Applies the settings of the present state.</summary>
    public void ApplySettings()
    {
        var (style, material) = GetButtonSettings();
        body.IsUsable = LooksUsable;
        ApplyStyle(style);
        ApplyMaterial(material ?? MaterialAssetCollection.GetAsset(IsTab ? MaterialType.UI_Clip : MaterialType.UI_ClipGreyscale));
    }

    public void ApplyStyle(ButtonStyleSettings style)
    {
        body.Face = style.Face;
        foreach (var text in Texts)
            text.ApplyStyle(style.TextStyleSettings);
        foreach (var note in Notes)
            note.Look = new TextPaint(style.Face.Deep(0.74f));
    }

    /// <summary>Applies a material to the icons. The button itself and its texts have their colours from the style.</summary>
    public void ApplyMaterial(MaterialAssetSettings material)
    {
        foreach (var icon in Icons)
            icon.ApplyMaterial(material);
    }

    protected override void OnRefused()
    {
        if (IsInteractable || !IsLocked)
            return;
        (_shakeTweener ??= this.Shake()).PlayFromStart();
        RefusedEvent?.Invoke();
    }

    protected override void OnStateChanged()
    {
        if (IsUsable == _wasInteractable)
            return;
        _wasInteractable = IsUsable;
        ApplySettings();
        InteractableChangedEvent?.Invoke(_wasInteractable);
    }

    protected override void OnUpdate()
    {
        // The state of a tab that is selected while its popup is disabled doesn't change.
        if (IsTab && body.IsUsable != IsInteractable)
            ApplySettings();
        var isPressed = State == ControlState.Pressed;
        body.Sunk = Motion.Towards(body.Sunk, isPressed ? 1 : 0, isPressed ? PressSeconds : ReleaseSeconds);
        body.Lit = Motion.Towards(body.Lit, State == ControlState.Hovered ? 1 : 0, ReleaseSeconds);
        body.HasRing = HasFocus && Application.Current.Events.Focus.IsVisible;
        if (Content != null)
            Content.Transform.Shift = new Vector2(0, -body.Lip * body.Sunk);
    }

    /// <summary>The look of a button in one of its two states. Without a material, only locked buttons have grey icons, tabs don't.</summary>
    public sealed record ButtonSettings(ButtonStyleSettings ButtonStyleSettings, MaterialAssetSettings? MaterialAssetSettings);
}
