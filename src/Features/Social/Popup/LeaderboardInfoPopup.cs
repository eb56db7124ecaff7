using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Social;

public sealed class LeaderboardInfoPopupRequest() : PopupRequest(PopupDismissableType.All, hiddenHudRegions: HUDRegionFlags.All);

/// <summary>Explains the three medals, which are the scores of the leaderboard.</summary>
public sealed class LeaderboardInfoPopup : Popup<LeaderboardInfoPopupRequest>
{
    private const int MaxBuildingLevel = 10;

    public LeaderboardInfoPopup()
    {
        var gold = NameOf("gold_medal");
        var silver = NameOf("silver_medal");
        var bronze = NameOf("bronze_medal");
        var info = Localization.Format(Localization.Key("leaderboard_score_info"), NameOf("medal"), gold, silver, bronze);
        this.In(Build.PopupFrame(
            "rankings",
            Tone.Blue,
            Build.Column(
                Build.Near,
                Build.Body(new UIText(info)).Middle().Wrapped(),
                CreateLine("goldMedal", "leaderboard_gold_score", gold, Localization.Integer(MaxBuildingLevel)),
                CreateLine("silverMedal", "leaderboard_silver_score", silver, Localization.Integer(MaxBuildingLevel)),
                CreateLine("bronzeMedal", "leaderboard_bronze_score", bronze, Localization.Key("employees")))));
    }

    public override string AnalyticsScreenName => "leaderboard_info";

    protected override void OnPopupOpen(LeaderboardInfoPopupRequest request)
    {
    }

    private static ILocalizedString NameOf(string medal) => Localization.PluralKey(medal, 2);

    private static PaddingBox CreateLine(string icon, string text, params IReadOnlyList<ILocalizedString> arguments) =>
        Build.Line(Build.Icon(icon, 64), Build.Body(new UIText(Localization.Format(Localization.Key(text), arguments))).Wrapped()).High(100);
}
