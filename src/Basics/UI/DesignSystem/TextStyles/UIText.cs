namespace Harborside.Game.UI;

/// <summary>A text parameter of <see cref="Build"/>: a text key, any localized string, or empty if the view sets the text later.</summary>
public readonly record struct UIText(ILocalizedString? Value)
{
    public bool IsEmpty => Value == null;

    public static implicit operator UIText(string key) => new(Localization.Key(key));

    /// <summary>Creates a text that is the same in every language.</summary>
    public static UIText Literal(string text) => new(Localization.Literal(text));
}
