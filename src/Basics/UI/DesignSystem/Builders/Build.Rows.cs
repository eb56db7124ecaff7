namespace Harborside.Game.UI;

public static partial class Build
{
    /// <summary>A row of a list, with an optional picture, the main content, and further views at the end.</summary>
    public static PaddingBox Line(Component? picture, Component words, params ReadOnlySpan<Component?> end) =>
        Framed(Surfaces.Field, Row(Near, [picture, words.Grow(), .. end]), new Insets(Near, Tight, Near, Tight));

    /// <summary>A row for a <see cref="Table"/>, with the name and the value of a property.</summary>
    public static PropertyRow Property(string icon, UIText name, UIText value = default, UIText gain = default) => new(icon, name, value, gain);

    /// <summary>A table of properties, with aligned columns.</summary>
    public static TableLayoutGroup Table(params ReadOnlySpan<PropertyRow> rows) =>
        Fill(New("Table").Add(new TableLayoutGroup(Near, Tight, Near)), [.. rows]);

    /// <summary>A group of views under a small heading.</summary>
    public static Stack Section(UIText title, Component content) =>
        Column(Tight, Strong(title).Quiet(), content);

    /// <summary>A recessed box around a view.</summary>
    public static PaddingBox Well(Component content, float padding = Near) => Framed(Surfaces.Well, content, Insets.All(padding));

    /// <summary>A thin line between two parts of a list.</summary>
    public static Component Divider() =>
        Ground("Divider", static (in brush, area) => brush.Fill(area, area.Height / 2, Colour.Hex(0xE0C392))).High(6).Align(CrossAlignment.Fill);

    /// <summary>What to show in place of an empty list: an icon, a title, an explanation, and optionally a button that helps.</summary>
    public static Stack Empty(string icon, UIText title, UIText text, Component? button = null) =>
        Column(Near, Icon(icon, 92), Heading(title).Middle(), Body(text).Quiet().Middle().Wrapped(), button);
}
