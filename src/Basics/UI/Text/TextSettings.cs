namespace Harborside.Game.UI;

/// <summary>A text and its style. With <see cref="TextStyleType.None"/> the label keeps its own style.</summary>
public sealed record TextSettings(ILocalizedString? Text, TextStyleType TextStyleType = TextStyleType.None);
