namespace Harborside.Game.UI;

/// <summary>What a builder is to write: the key of a text, any text object, or nothing where a view will fill it in.</summary>
public readonly record struct UIText(ILocalizedString? Value)
{
    public bool IsEmpty => Value == null;

    public static implicit operator UIText(string key) => new(Localization.Key(key));

    /// <summary>What is the same in every language.</summary>
    public static UIText Literal(string text) => new(Localization.Literal(text));
}
