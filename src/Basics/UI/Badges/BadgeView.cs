namespace Harborside.Game.UI;

/// <summary>A red badge with a number or a short text, for example the number of unread messages.</summary>
public sealed class BadgeView : Component
{
    private const int FontSize = 24, SmallFontSize = 20;

    private readonly UIText _defaultText;

    public BadgeView(UIText text)
    {
        _defaultText = text;
        Text = Build.Text(text, Build.SignSize).White(Tone.Red).Middle();
        var plate = Build.New("Badge").Add(new Plate { Face = Palette.Of(Tone.Red), Radius = 19 });
        plate.Object.Add(new PaddingBox(new Insets(10, 3, 10, 0)));
        Text.Object.SetParent(plate.Object);
        plate.Object.Add(this);
    }

    public QVBText Text { get; }

    /// <summary>Shows the text from the constructor, or hides the badge.</summary>
    public void SetNews(bool hasNews)
    {
        Object.IsActive = hasNews;
        Text.LocalizedString = _defaultText.Value;
        Text.ApplyFontSize(FontSize);
    }

    public void SetAmount(int amount) => SetAmount(amount > 0, amount);

    public void SetAmount(bool isActive, int amount)
    {
        Object.IsActive = isActive;
        Text.LocalizedString = Localization.Integer(amount);
        Text.ApplyFontSize(amount < 100 ? FontSize : SmallFontSize);
    }
}
