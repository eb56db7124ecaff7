using Harborside.Game.CityLife;
using Harborside.Game.Popups;
using Harborside.Game.Quests;
using Harborside.Game.Tests.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.Quests;

[Collection("Window")]
public sealed class QuestPopupTests
{
    private static readonly (string, int, int)[] Sizes = [("wide", 1920, 1080), ("43", 1024, 768), ("small", 854, 480)];

    [Theory]
    [InlineData("quests-daily")]
    [InlineData("quests-ongoing")]
    public void The_lists_fit_into_every_window_in_every_language(string name)
    {
        foreach (var (size, width, height) in Sizes)
        {
            using var stage = new PopupStage(width, height);
            stage.Place("cottage");
            stage.Game.GameStats.WalkerBalloonTapped(WalkerType.Car);
            stage.Popups.RequestSinglePopup(name == "quests-daily" ? new DailyQuestsPopupRequest() : new OngoingQuestsPopupRequest());
            foreach (var culture in Localization.AvailableCultures)
            {
                Localization.CurrentCulture = culture;
                stage.Look.Show($"{name}-{size}-{culture.Identifier}");
                stage.Look.AssertTextsFit();
            }
        }
    }
}
