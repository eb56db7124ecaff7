using Harborside.Game.UI;

namespace Harborside.Game.Social;

/// <summary>The three leaderboard scores of a player as gold, silver and bronze medals. Fixed widths align them in lists.</summary>
public sealed class MedalsView : Component
{
    private readonly QVBText _gold = Build.Strong().Wide(46), _silver = Build.Strong().Wide(62), _bronze = Build.Strong().Wide(100);

    public MedalsView() => Build.Row(
        Build.Tight,
        Build.Row(4, Build.Icon("goldMedal", 46), _gold),
        Build.Row(4, Build.Icon("silverMedal", 46), _silver),
        Build.Row(4, Build.Icon("bronzeMedal", 46), _bronze)).Object.Add(this);

    public void Show(LeaderboardEntry entry)
    {
        _gold.LocalizedString = Localization.Integer(entry.PrimaryScore);
        _silver.LocalizedString = Localization.Integer(entry.SecondaryScore);
        _bronze.LocalizedString = Localization.Integer(entry.TertiaryScore);
    }
}
