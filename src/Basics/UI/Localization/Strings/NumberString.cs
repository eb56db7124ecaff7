namespace Harborside.Game.UI;

/// <summary>A number of any type, in the notation of the present language.</summary>
internal sealed record NumberString(IFormattable Number, string Pattern) : ILocalizedString
{
    public string Translate() => Number.ToString(Pattern, Localization.CurrentCulture.Info);

    public override string ToString() => Number switch
    {
        int => $"[IntegerString={Number}]",
        long => $"[LongString={Number}]",
        _ => FormattableString.Invariant($"[{(Number is float ? "Float" : Number.GetType().Name)}String={Number},Format={Pattern}]"),
    };
}
