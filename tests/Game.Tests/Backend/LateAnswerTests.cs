using Harborside.Game.Backend;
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
        stage.Popups.RequestSinglePopup(new AccountPopupRequest());
        stage.Look.Frames(20);
        var popup = (AccountPopup)stage.View.TopPopup!;
        using var log = new LogCapture();
        popup.Drawer.Object.GetInChildren<QVBButton>().Single().Click();
        Assert.False(popup.CanvasGroup.IsInteractable);

        // Whoever comes back after hours gets a new session at once.
        stage.Model.StopGame();
        stage.Await(() => popup.CanvasGroup.IsInteractable);
        Assert.DoesNotContain(log.Entries, entry => entry.Type is LogType.Exception);
    }
}
