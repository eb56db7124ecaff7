using System.Numerics;
using Harborside.Game.UI;
using static Harborside.Game.UI.Build;

namespace Harborside.Game.Tests.UI;

public sealed class TweenPresetTests
{
    [Fact]
    public void Views_appear_one_after_the_other_and_end_in_their_positions()
    {
        using var stage = new UITestWindow(1280, 720);
        var (name, value) = (UIText.Literal("Rainbow Bay"), UIText.Literal("320"));
        var rewards = new[] { "cash", "gold", "experience", "people" }.Select(icon => Reward(icon, value, 120)).ToArray();
        var rows = new[] { "profit", "jobs", "clock" }.Select(icon => Property(icon, name, value)).ToArray();
        var sheet = Framed(Surfaces.Window, Column(Far, Row(Far, rewards), Column(Tight, rows)), Insets.All(Edge));
        stage.Put(sheet, 100, 100, 900, 700);
        stage.Show("motion-before");
        var places = rows.Select(row => row.Object.Rect.GetWorldRect()).ToArray();

        Tweener[] tweeners =
            [sheet.Object.Add(new Tweener(TweenPresets.Popping(rewards))), sheet.Object.Add(new Tweener(TweenPresets.Dropping(rows)))];
        foreach (var tweener in tweeners)
            tweener.Play();
        for (var moment = 1; moment <= 4; moment++)
        {
            stage.Frames(4);
            stage.Picture($"motion-{moment}");
            Assert.Equal(moment, rewards.Count(reward => reward.Transform.Scale.X > 0));
        }
        stage.Frames(20);
        Assert.All(rewards, reward => Assert.Equal(Vector2.One, reward.Transform.Scale));
        Assert.Equal(places, rows.Select(row => row.Object.Rect.GetWorldRect()));
    }
}
