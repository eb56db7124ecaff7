using Harborside.Game.Core;
using Harborside.Game.Tests.Popups;

namespace Harborside.Game.Tests.Core;

public sealed class SplashScreenTests
{
    [Theory]
    [InlineData("featureFlags.sessionRestarterEnabled = false", 2000, true)]
    [InlineData("featureFlags.sessionRestarterEnabled = false", 1000, false)]
    [InlineData("", 2000, false)]
    public void Whoever_comes_back_late_without_a_new_session_is_greeted_once(string changes, double secondsAway, bool isGreeted)
    {
        using var stage = new PopupStage(changes: changes);
        stage.Look.Away(secondsAway);
        Assert.Equal(isGreeted, IsCovered());
        if (isGreeted)
            stage.Look.Show("splash");
        stage.Look.Frames(150);
        Assert.False(IsCovered());

        bool IsCovered() => stage.Look.Root.GetInChildren<SplashScreenAnimationView>().Any();
    }
}
