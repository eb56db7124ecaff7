using Harborside.Game.UI;

namespace Harborside.Game.Tests.UI;

public sealed class ProgressBarTests
{
    [Fact]
    public void Animation_runs_once_and_waits_while_its_bar_is_hidden()
    {
        using var time = new TestTime();
        var (bar, ends) = (new ProgressBar(ProgressBarType.Default_Green) { AnimationSpeed = 1 }, 0);
        var view = new SceneObject("View", new UIRect());
        view.Add(new Starter(() => bar.AnimateProgress(1, onStep: (_, isFinished) => ends += isFinished ? 1 : 0)));
        bar.Object.SetParent(view);
        view.SetParent(time.Root);
        time.Frames(30);
        view.IsActive = false;
        time.Frames(60);
        view.IsActive = true;
        Assert.Equal(0.5f, bar.CurrentPercentage, 0.02f);
        time.Frames(60);
        Assert.Equal((1, 1), (bar.CurrentPercentage, ends));
    }

    /// <summary>Starts something while its object and everything below it appear.</summary>
    private sealed class Starter(Action start) : Component
    {
        protected override void OnCreated() => start();
    }
}
