using Harborside.Game.Core;
using Harborside.Game.Tests.Popups;

namespace Harborside.Game.Tests.Core;

public sealed class SplashScreenTests
{
    [Theory]
    [InlineData("featureFlags.sessionRestarterEnabled = false", 2000, true)]
    [InlineData("featureFlags.sessionRestarterEnabled = false", 1000, false)]
    [InlineData("", 2000, false)]
    public void Splash_screen_is_shown_after_a_long_absence_if_no_new_session_begins(string changes, double secondsAway, bool isExpected)
    {
        using var stage = new PopupStage(changes: changes);
        stage.Window.Minimise(secondsAway);
        Assert.Equal(isExpected, IsCovered());
        if (isExpected)
            stage.Window.Show("splash");
        stage.Window.Frames(150);
        Assert.False(IsCovered());

        bool IsCovered() => stage.Window.Root.GetInChildren<SplashScreenAnimationView>().Any();
    }
}
