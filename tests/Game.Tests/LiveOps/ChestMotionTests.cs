using System.Numerics;
using Harborside.Game.LiveOps;
using Harborside.Game.Tests.UI;

namespace Harborside.Game.Tests.LiveOps;

public sealed class ChestMotionTests
{
    [Fact(Timeout = 20_000)]
    public async Task Chest_comes_to_rest_even_if_one_frame_takes_a_week() => await Task.Run(() =>
    {
        var chest = new ChestMotion();
        chest.Reset(height: 900);
        chest.LidTarget = 1;
        chest.Push(300);
        chest.Step(7 * 86400);
        Assert.Equal((0, 0, 1), (MathF.Round(chest.Height), MathF.Round(chest.Lean, 2), MathF.Round(chest.Lid, 2)));
        Assert.InRange(Vector2.Distance(chest.Scale, Vector2.One), 0, 0.001f);
    }, TestContext.Current.CancellationToken);

    [Fact]
    public void Animation_allocates_nothing_except_in_a_few_frames_in_which_a_sound_starts()
    {
        using var window = new UITestWindow(1280, 720);
        var chest = window.Root.Add(new ChestTestSceneBootstrapper()).Chest;
        window.Frames(80);
        window.Press(chest.Picture);
        window.Press(chest.Picture);
        window.Picture("chest");
        var costlyFrames = 0;
        for (var frame = 0; frame < 40; frame++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            window.Frames(1);
            if (GC.GetAllocatedBytesForCurrentThread() > before)
                costlyFrames++;
        }
        Assert.InRange(costlyFrames, 0, 3);
        window.Press(chest.Picture);
        window.Frames(30);
        Assert.True(chest.IsOpen);
    }
}
