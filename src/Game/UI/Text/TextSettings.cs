namespace Harborside.Game.UI;

/// <summary>A text with the style in which a label is to show it. <see cref="TextStyleType.None"/> keeps the label's own.</summary>
public sealed record TextSettings(ILocalizedString? Text, TextStyleType TextStyleType = TextStyleType.None);
