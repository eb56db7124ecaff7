using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>One of the two buttons of a <see cref="GenericPopup"/>.</summary>
public sealed class GenericPopupButton : Component
{
    private readonly QVBText _text = Build.Heading().Middle(), _upperText = Build.Text(default, new TextSize(20, true)).Middle();
    private readonly Image _icon = Build.Icon("", 48);

    public GenericPopupButton()
    {
        var content = Build.Column(-3, _upperText, Build.Row(Build.Tight, _icon, _text));
        Button = Build.Pressable(Tone.Green, content, 36, 76, [_text], [_icon], [_upperText]);
        Button.Object.Add(this);
    }

    public QVBButton Button { get; }

    /// <summary>Updates the button, or hides it if there are no settings.</summary>
    public void SetButton(ButtonSettings? settings)
    {
        Object.IsActive = settings != null;
        if (settings == null)
            return;
        Button.SetInteractableStyle(settings.ButtonStyleType);
        Button.IsCostly = settings.IsCostly;
        _text.LocalizedString = settings.Text;
        _upperText.LocalizedString = settings.UpperText;
        _upperText.Object.IsActive = settings.UpperText != null;
        _icon.Object.IsActive = settings.Icon != null;
        if (settings.Icon != null)
            _icon.Sprite = settings.Icon;
    }
}
