using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>A button whose look is part of a request, such as the two buttons of a <see cref="GenericPopup"/>.</summary>
public sealed class GenericPopupButton : Component
{
    private readonly QVBText _text = Build.Heading().Middle(), _upperText = Build.Text(default, new TextSize(20, true)).Middle();
    private readonly Image _icon = Build.Icon("", 48);

    public GenericPopupButton()
    {
        var content = Build.Column(-3, _upperText, Build.Row(Build.Tight, _icon, _text));
        Button = Build.Pressable(Tone.Green, content, 36, 76, [_text], [_icon], [_upperText]);
        Button.Object.Add(this);

        // The next message may use the same button. A double click must not answer that one, too.
        Button.IsSwitch = true;
    }

    public QVBButton Button { get; }

    /// <summary>A small text above the main text.</summary>
    public ILocalizedString? UpperText
    {
        set
        {
            _upperText.LocalizedString = value;
            _upperText.Object.IsActive = value != null;
        }
    }

    /// <summary>Updates the button, or hides it if there are no settings.</summary>
    public void SetButton(ButtonSettings? settings)
    {
        Object.IsActive = settings != null;
        if (settings == null)
            return;
        Button.SetInteractableStyle(settings.ButtonStyleType);
        Button.IsCostly = settings.IsCostly;
        _text.LocalizedString = settings.Text;
        UpperText = settings.UpperText;
        _icon.Object.IsActive = settings.Icon != null;
        if (settings.Icon != null)
            _icon.Sprite = settings.Icon;
    }
}
