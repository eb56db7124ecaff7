using Harborside.Game.Backend;
using Harborside.Game.Device;
using Harborside.Game.Tests.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.Backend;

public sealed class LateAnswerTests
{
    [Fact]
    public void An_answer_that_comes_between_two_sessions_disturbs_nobody()
    {
        using var stage = new PopupStage(hasServer: true);
        stage.SignIn();
        stage.Popups.RequestSinglePopup(new SettingsPopupRequest(SettingsTabs.Settings));
        stage.Look.Frames(20);
        var drawer = stage.View.TopPopup!.Object.GetInChildren<AccountSettings>().Single().Drawer;
        using var log = new LogCapture();
        drawer.Click();
        Assert.False(drawer.IsInteractable);

        // Whoever comes back after hours gets a new session at once.
        stage.Model.StopGame();
        stage.Await(() => drawer.IsInteractable);
        Assert.DoesNotContain(log.Entries, entry => entry.Type is LogType.Exception);
    }
}
