using System.Numerics;
using Harborside.Game.LiveOps;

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
}
