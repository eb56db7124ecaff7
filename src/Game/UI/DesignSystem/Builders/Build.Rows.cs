namespace Harborside.Game.UI;

public static partial class Build
{
    /// <summary>One line of a list: a sunk field with a picture, words and something at the end.</summary>
    public static PaddingBox Line(Component? picture, Component words, params ReadOnlySpan<Component?> end) =>
        Framed(Surfaces.Field, Row(Near, [picture, words.Grow(), .. end]), new Insets(Near, Tight, Near, Tight));

    /// <summary>A property of a thing, to be put into a <see cref="Table"/>.</summary>
    public static PropertyRow Property(string icon, UIText name, UIText value = default, UIText gain = default) => new(icon, name, value, gain);

    /// <summary>Properties below each other: what they tell stands in columns.</summary>
    public static TableLayoutGroup Table(params ReadOnlySpan<PropertyRow> rows) =>
        Fill(New("Table").Add(new TableLayoutGroup(Near, Tight, Near)), [.. rows]);

    /// <summary>Things that belong together, under a small heading.</summary>
    public static Stack Section(UIText title, Component content, Component? end = null) =>
        Column(Tight, Row(Near, Strong(title).Quiet().Grow(), end), content);

    /// <summary>A sunk box for what belongs to nothing else.</summary>
    public static PaddingBox Well(Component content, float padding = Near) => Framed(Surfaces.Well, content, Insets.All(padding));

    /// <summary>What a list says when there is nothing in it: a friendly picture, one line, one way on.</summary>
    public static Stack Empty(string icon, UIText title, UIText text, Component? button = null) =>
        Column(Near, Icon(icon, 92), Heading(title).Middle(), Body(text).Quiet().Middle().Wrapped(), button);
}
