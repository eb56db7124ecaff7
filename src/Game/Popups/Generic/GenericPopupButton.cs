using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>One of the two answers of a <see cref="GenericPopup"/>.</summary>
public sealed class GenericPopupButton : Component
{
    public required QVBButton Button { get; init; }

    public required QVBText Text { get; init; }

    public required QVBText UpperText { get; init; }

    public required Image Icon { get; init; }

    public static GenericPopupButton Create()
    {
        var (icon, text, upperText) = (Build.Icon("", 48), Build.Heading().Middle(), Build.Words(default, new TextSize(20, true)).Middle());
        var content = Build.Column(-3, upperText, Build.Row(Build.Tight, icon, text));
        var button = Build.Pressable(Tone.Green, content, 36, 76, [text], [icon], [upperText]);
        return button.Object.Add(new GenericPopupButton { Button = button, Text = text, UpperText = upperText, Icon = icon });
    }

    /// <summary>Without settings there is no button.</summary>
    public void SetButton(ButtonSettings? settings)
    {
        Object.IsActive = settings != null;
        if (settings == null)
            return;
        Button.SetInteractableStyle(settings.ButtonStyleType);
        Text.LocalizedString = settings.Text;
        UpperText.LocalizedString = settings.UpperText;
        UpperText.Object.IsActive = settings.UpperText != null;
        Icon.Object.IsActive = settings.Icon != null;
        if (settings.Icon != null)
            Icon.Sprite = settings.Icon;
    }
}
