namespace Harborside.Game.UI;

/// <summary>A row with a property of a building: its name, its value, and bonuses.</summary>
public sealed class PropertyRow : Component
{
    public PropertyRow(string icon, UIText name, UIText value, UIText gain)
    {
        Icon = Build.Icon(icon, 54);
        Name = Build.Body(name);
        Value = Build.Strong(value).AtEnd();
        Gain.Show(gain.Value);
        Boost.Show(null);
        var row = Build.Ground("Property", Surfaces.Field).Object;
        row.Add(new TableRow());
        foreach (var cell in (ReadOnlySpan<Component>)[Icon, Name.Grow(), Value, Gain, Boost])
            cell.Object.SetParent(row);
        row.Add(this).High(68);
    }

    public Image Icon { get; }

    public QVBText Name { get; }

    public QVBText Value { get; }

    /// <summary>What the next level adds.</summary>
    public BonusLabel Gain { get; } = new(Surfaces.Gain, Palette.Gain);

    /// <summary>What the surrounding buildings add.</summary>
    public BonusLabel Boost { get; } = new(Surfaces.Boost, Palette.Boost);
}
