using Harborside.Game.LiveOps;
using Harborside.Game.Quests;
using Harborside.Game.Tests.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.LiveOps;

public sealed class AnnouncementTests
{
    [Fact]
    public void Button_of_an_introduction_opens_its_event_although_another_introduction_waits()
    {
        using var stage = new PopupStage(hasServer: true);
        EventStarter.StartPresents(stage);
        EventStarter.Start(stage.Game, "WeeklyChallengesEvent", new DateTime(2027, 1, 13));
        EventStarter.Await(stage, stage.Game.WeeklyChallengesEventManager);
        stage.Popups.CloseAllPopups(instant: true);
        foreach (var type in new[] { LiveOpsEventType.WeeklyChallenges, LiveOpsEventType.Presents })
            stage.Game.LiveOpsEventQueryManager.GetQuery(type).RunningEvent!.TryShowStartAnnouncementPopup();

        ClickGreenButton("show_me");
        stage.Popups.ClosePopup(Assert.IsType<WeeklyChallengesEventPopupRequest>(stage.Popups.TopPopupRequest));
        stage.Window.Frames(30);
        ClickGreenButton("play_now");
        stage.Popups.ClosePopup(Assert.IsType<PresentsEventPopupRequest>(stage.Popups.TopPopupRequest));
        Assert.Null(stage.Popups.TopPopupRequest);

        void ClickGreenButton(string text)
        {
            stage.Window.Frames(30);
            Assert.IsAssignableFrom<BaseEventHelpPopupRequest>(stage.Popups.TopPopupRequest);
            stage.Window.Press(stage.View.TopPopup!.Object.GetInChildren<QVBButton>()
                .Single(button => button.IsLive && button.Texts is [{ Text: var shown }] && shown == Localization.Key(text).Translate()));
        }
    }
}
