using Harborside.Game.UI;

namespace Harborside.Game.Tests.UI;

public sealed class LongTextTests : IDisposable
{
    private readonly UITestWindow _stage = new(960, 540);

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void Name_that_is_too_long_scrolls_to_its_end_and_back()
    {
        var name = Build.Strong(UIText.Literal("Ann"));
        _stage.Put(new ScrollingText(name), 40, 40, 200, 60);
        var mask = name.Object.Parent!.Get<Mask>()!;
        _stage.Frames(120);
        Assert.Equal((0, false), (name.Transform.Shift.X, mask.IsEnabled));

        name.LocalizedString = Localization.Literal("Maximiliane von Hohenfels-Wackerbarth");
        _stage.Frames(2);
        var hidden = name.Object.Rect.Size.X - 200;
        Assert.True(hidden > 100 && mask.IsEnabled);
        var places = new List<float>();
        for (var second = 0; second < 40; second++)
        {
            places.Add(-name.Transform.Shift.X);
            _stage.Frames(60);
        }
        Assert.Equal((0, MathF.Round(hidden)), (places.Min(), places.Max()));
        Assert.Contains(places.SkipWhile(place => place < MathF.Round(hidden)), static place => place < 10);

        // Scrolling allocates nothing.
        Assert.Equal(0, Allocations.Count(() => _stage.Frames(60)));
    }

    [Fact]
    public void Letters_jump_one_after_the_other_and_come_to_rest()
    {
        var text = Build.Heading(UIText.Literal("Won"));
        var wave = new TextWaveAnimation(text);
        var mesh = new UIMesh();
        _stage.Put(text, 40, 40, 200, 60);
        _stage.Frames(2);
        mesh.AddRect(Texture.White, new Rect(0, 0, 1, 1), new Rect(0, 0, 1, 1), Colour.White);
        wave.Play();
        _stage.Frames(10);
        Assert.Equal(0, Allocations.Count(() => _stage.Frames(10)));
        wave.Play();
        var heights = new List<float>();
        for (var frame = 0; frame < 60; frame++)
        {
            _stage.Frames(1);
            heights.Add(Lift());
        }
        Assert.InRange(heights.Max(), 8, 12);
        Assert.Equal(0, heights[^1]);
        wave.Stop();
        Assert.Equal(0, Lift());

        float Lift()
        {
            var before = mesh.Vertices[0].Position;
            ((IMeshModifier)wave).Modify(mesh);
            var after = mesh.Vertices[0].Position;
            mesh.Vertices[0].Position = before;
            return after.Y - before.Y;
        }
    }

    [Theory]
    [InlineData(9, 1, "9")]
    [InlineData(10, 1, "9+")]
    [InlineData(150, 2, "99+")]
    public void Count_is_limited_to_the_available_digits(int amount, int digits, string shown)
    {
        var text = Build.Small();
        new NumberTextView(text, digits).Initialize(amount);
        Assert.Equal(shown, text.Text);
    }
}
