using Harborside.Game.UI;

namespace Harborside.Game.Social;

/// <summary>What a player has his place in the rankings for, as gold, silver and bronze. Rows of them stand in columns.</summary>
public sealed class MedalsView : Component
{
    private static readonly (string Icon, float Width)[] Columns = [("goldMedal", 46), ("silverMedal", 62), ("bronzeMedal", 100)];

    public MedalsView()
    {
        var pairs = Columns.Zip(Amounts, (column, amount) => Build.Row(4, Build.Icon(column.Icon, 46), amount));
        Build.Row(Build.Tight, [.. pairs]).Object.Add(this);
    }

    public IReadOnlyList<QVBText> Amounts { get; } = [.. Columns.Select(column => Build.Strong().Wide(column.Width))];

    public void Show(LeaderboardEntry entry)
    {
        Amounts[0].LocalizedString = Localization.Integer(entry.PrimaryScore);
        Amounts[1].LocalizedString = Localization.Integer(entry.SecondaryScore);
        Amounts[2].LocalizedString = Localization.Integer(entry.TertiaryScore);
    }
}
