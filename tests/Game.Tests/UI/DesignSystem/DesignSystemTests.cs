using System.Numerics;
using Harborside.Game.UI;
using static Harborside.Game.UI.Build;
using static Harborside.Game.UI.TownBuild;

namespace Harborside.Game.Tests.UI;

public sealed class DesignSystemTests
{
    [Fact]
    public void Button_moves_while_it_is_pressed_and_is_disabled_with_its_group()
    {
        using var stage = new UITestWindow(960, 540);
        var button = Button(UIText.Literal("Build"));
        var (clicks, interactable) = (0, new List<bool>());
        button.Clicked += () => clicks++;
        button.InteractableChangedEvent += interactable.Add;
        stage.Put(Row(Near, button), 40, 40, 400, 100);
        var group = button.Object.Parent!.Add(new CanvasGroup());
        stage.Show("button");
        var words = button.Texts[0].Object.Rect.GetWorldRect();

        stage.Press(button, lifts: false);
        Assert.Equal(words.Y - button.ButtonImage.Lip, button.Texts[0].Object.Rect.GetWorldRect().Y, 3);
        stage.Press(button);
        Assert.Equal(1, clicks);
        Assert.Equal(words, button.Texts[0].Object.Rect.GetWorldRect());

        group.IsInteractable = false;
        stage.Press(button);
        Assert.Equal(1, clicks);
        Assert.Equal(Palette.Off, button.ButtonImage.Face);
        group.IsInteractable = true;
        Assert.Equal([false, true], interactable);

        button.IsInteractable = false;
        button.Click();
        stage.Frames(3);
        Assert.NotEqual(0, button.Transform.Shift.X);
        stage.Frames(30);
        Assert.Equal(0, button.Transform.Shift.X);
    }

    [Fact]
    public void Only_the_selected_tab_looks_selected_while_their_group_is_disabled()
    {
        using var stage = new UITestWindow(960, 540);
        var (rewards, stored) = (Tab("present", UIText.Literal("Rewards")), Tab("warehouse", UIText.Literal("Stored")));
        rewards.IsInteractable = false;
        stage.Put(Column(Near, rewards, stored), 40, 40, 140, 300);
        var group = rewards.Object.Parent!.Add(new CanvasGroup());
        stage.Frames(2);
        group.IsInteractable = false;
        stage.Frames(2);
        Assert.Equal((false, true), (rewards.ButtonImage.IsUsable, stored.ButtonImage.IsUsable));

        (rewards.IsInteractable, stored.IsInteractable) = (true, false);
        stage.Frames(2);
        Assert.Equal((true, false), (rewards.ButtonImage.IsUsable, stored.ButtonImage.IsUsable));
        group.IsInteractable = true;
        stage.Show("tabs");
        Assert.Equal((true, false), (rewards.ButtonImage.IsUsable, stored.ButtonImage.IsUsable));
    }

    [Fact]
    public void Row_shares_its_space_among_its_views_and_a_narrow_grid_has_fewer_columns()
    {
        using var stage = new UITestWindow(1920, 1080);
        var (grown, half) = (Body().Grow(2), Body().Grow());
        var cells = Enumerable.Range(0, 6).Select(_ => (Component)Gap(50)).ToArray();
        var grid = Grid(5, Near, cells);
        stage.Put(Row(Near, Icon("cash", 100), grown, half), 0, 0, 500 + (2 * Near), 100);
        stage.Put(grid, 0, 200, (3 * CardWidth) + (2 * Near), 400);
        stage.Show("layout");
        Assert.Equal(800 / 3f, grown.Object.Rect.Size.X, 0.01f);
        Assert.Equal(400 / 3f, half.Object.Rect.Size.X, 0.01f);
        Assert.Equal(3, cells.Select(cell => cell.Object.Rect.AnchoredPosition.X).Distinct().Count());
        Assert.Equal(new Vector2(CardWidth, (400 - Near) / 2), cells[0].Object.Rect.Size);
    }

    [Theory]
    [InlineData("English")]
    [InlineData("Arabic")]
    public void Columns_of_a_table_are_as_wide_as_their_widest_cell(string language)
    {
        using var stage = new UITestWindow(960, 540, language);
        PropertyRow[] rows =
        [
            Property("cash", UIText.Literal("Profit"), UIText.Literal("970,000"), UIText.Literal("+130,000")),
            Property("clock", UIText.Literal("Pays in"), UIText.Literal("5 s")),
        ];
        stage.Put(Table(rows), 40, 40, 600, 150);
        stage.Show($"table-{language}");
        var (places, width) = (rows.Select(row => row.Value.Object.Rect.GetWorldRect()).ToList(), rows[1].Value.Object.Rect.Size.X);
        Assert.Equal((places[0].X, places[0].Right), (places[1].X, places[1].Right));
        rows[0].Gain.Show(null);
        rows[0].Value.LocalizedString = Localization.Literal("1");
        stage.Frames(2);
        Assert.True(rows[1].Value.Object.Rect.Size.X < width / 2);

        // The column of the gains is gone, so the values are at the end of their rows.
        var (row, value) = (rows[1].Object.Rect.GetWorldRect(), rows[1].Value.Object.Rect.GetWorldRect());
        Assert.Equal(Near, language == "Arabic" ? value.X - row.X : row.Right - value.Right, 2);
    }

    [Fact]
    public void Views_change_sides_if_the_new_language_is_written_from_right_to_left()
    {
        using var window = new UITestWindow(960, 540);
        var sign = Icon("plus", 40);
        window.Put(Icon("cash", 100).Over(sign, 0, 0), 0, 0, 100, 100);
        window.Frames(1);
        var left = sign.Object.Rect.GetWorldRect().X;
        Localization.CurrentCulture = Localization.AvailableCultures.Single(culture => culture.Identifier == "Arabic");
        window.Frames(1);
        Assert.Equal(left + 60, sign.Object.Rect.GetWorldRect().X, 0.01f);
    }

    [Theory]
    [InlineData(FlowGridLayoutGroup.ConstraintType.FixedColumnCount, 3, 7, 320, 1 / 3f * 110)]
    [InlineData(FlowGridLayoutGroup.ConstraintType.FixedRowCount, 2, 5, 210, (1 + (2 / 3f)) * 110)]
    public void Incomplete_last_row_of_a_grid_is_indented(FlowGridLayoutGroup.ConstraintType constraint, int count, int cells, float height, float last)
    {
        using var stage = new UITestWindow(960, 540);
        var grid = FlowGrid(new Vector2(100), 10);
        (grid.Constraint, grid.ConstraintCount) = (constraint, count);
        for (var cell = 0; cell < cells; cell++)
            Gap(10).Object.SetParent(grid.Object);
        stage.Put(grid, 40, 40, 320, 400);
        stage.Frames(2);
        Assert.Equal((320, height), (grid.Object.GetLayoutSize(Axis.Horizontal).Preferred, grid.Object.GetLayoutSize(Axis.Vertical).Preferred));
        Assert.Equal(last, grid.Object.Children[^1].Rect.GetWorldRect().X - grid.Object.Rect.GetWorldRect().X, 0.01f);
    }

    /// <param name="corner">0 is the upper left one, 2 the lower right one.</param>
    [Theory]
    [InlineData(GradientDirection.TopToBottom, 0, 0, true)]
    [InlineData(GradientDirection.TopToBottom, 2, 0, false)]
    [InlineData(GradientDirection.TopToBottom, 2, 1, true)]
    [InlineData(GradientDirection.BottomToTop, 0, 0, false)]
    [InlineData(GradientDirection.LeftToRight, 0, 0, true)]
    [InlineData(GradientDirection.RightToLeft, 0, 0, false)]
    public void Gradient_covers_the_whole_graphic(GradientDirection direction, int corner, float fadeOffset, bool isFirst)
    {
        var mesh = new UIMesh();
        mesh.AddRect(Texture.White, new Rect(10, 20, 30, 40), new Rect(0, 0, 1, 1), Colour.Clear);
        IMeshModifier gradient = new UIGradient(direction, new FrameGradientSettings(Palette.Gold, Palette.Navy, fadeOffset));
        gradient.Modify(mesh);
        Assert.Equal((isFirst ? Palette.Gold : Palette.Navy).ToRgba(), mesh.Vertices[corner].Colour);
    }

    [Fact]
    public void Button_is_at_least_as_wide_as_the_one_whose_width_it_follows()
    {
        using var stage = new UITestWindow(960, 540);
        var (visit, ask) = (Button(UIText.Literal("Visit the town")), Button(UIText.Literal("Ask")));
        stage.Put(Row(Near, visit, ask.AsWideAs(visit)), 0, 0, 960, 100);
        stage.Frames(3);
        Assert.Equal(visit.Object.Rect.Size, ask.Object.Rect.Size);
        visit.Texts[0].LocalizedString = Localization.Literal("Visit them");
        stage.Frames(3);
        Assert.Equal(visit.Object.Rect.Size, ask.Object.Rect.Size);
    }

    [Theory]
    [InlineData(0.5f, 2, 0.5f)]
    [InlineData(2, 0.25f, 0.25f)]
    [InlineData(3, 3, 1)]
    public void Picture_is_scaled_down_into_its_box_but_never_enlarged(float width, float height, float scale)
    {
        using var stage = new UITestWindow(960, 540);
        var sprite = Resources.Pictures["ui-logo"];
        var picture = Fitting(sprite, sprite.Size.X * width, sprite.Size.Y * height);
        stage.Put(Row(0, picture.Centred()), 0, 0, 4 * sprite.Size.X, 4 * sprite.Size.Y);
        stage.Frames(2);
        Assert.Equal(sprite.Size.X * scale, picture.Object.Rect.Size.X, 0.1f);
        Assert.Equal(sprite.Size.Y * scale, picture.Object.Rect.Size.Y, 0.1f);
    }

    [Fact]
    public void Scrolling_background_always_covers_the_whole_screen_and_allocates_nothing()
    {
        using var stage = new UITestWindow(960, 540);
        var background = new ScrollingBackground();
        background.Object.SetParent(stage.Root);
        background.SetPattern(Resources.Pictures["icon-shell"]);
        var pattern = background.Object.Children[0].Rect;
        for (var second = 0; second < 40; second++)
        {
            stage.Frames(1, seconds: 1);
            var screen = stage.Root.Rect.Rect;
            foreach (var corner in new[] { screen.Min, screen.Max, new Vector2(screen.X, screen.Top), new Vector2(screen.Right, screen.Y) })
                Assert.True(pattern.Rect.Contains(pattern.ToLocal(stage.Root.Rect.ToWorld(corner))));
        }
        stage.Frames(60);
        Assert.Equal(0, Allocations.Count(() => stage.Frames(60)));
    }

    [Fact]
    public void Long_amounts_side_by_side_do_not_overlap()
    {
        using var stage = new UITestWindow(960, 540);
        IconLabel[] rewards = [Reward("cash"), Reward("cash")];
        stage.Put(Row(0, rewards), 0, 0, 960, 100);
        stage.Frames(1);
        foreach (var reward in rewards)
            reward.Words!.LocalizedString = Localization.Integer(1234567890);
        stage.Frames(1);
        var (one, other) = (rewards[0].Words!.Object.Rect.GetWorldRect(), rewards[1].Words!.Object.Rect.GetWorldRect());
        Assert.False(one.Overlaps(other));
    }

    [Fact]
    public void Picture_of_any_size_keeps_its_proportions_and_is_never_enlarged()
    {
        using var stage = new UITestWindow(960, 540);
        var (wide, small) = (Fitting(Blank(400, 200), 100, 100), Fitting(Blank(40, 20), 100, 100));
        stage.Put(Column(Near, wide, small), 0, 0, 960, 400);
        stage.Frames(1);
        Assert.Equal((new Vector2(100, 50), new Vector2(40, 20)), (wide.Object.Rect.Size, small.Object.Rect.Size));

        static Sprite Blank(int width, int height) => new(Texture.FromPixels(width, height, new uint[width * height]));
    }

    [Fact]
    public void Card_of_a_legendary_building_gleams_now_and_then()
    {
        using var stage = new UITestWindow(960, 540);
        var card = Card(UIText.Literal("Anchor"), Tone.Gold, Picture("goldenAnchor"));
        card.ApplyStyle(FrameStyleType.Rarity_Legendary);
        stage.Put(card, 40, 40, 290, 376);
        stage.Frames(2);
        var shine = card.Object.GetInChildren<Shine>().Single();
        Assert.False(shine.Window.IsActive);
        for (var frame = 0; frame < 600 && !shine.Window.IsActive; frame++)
            stage.Frames(1);
        stage.Frames(18);
        stage.Picture("shine");
        Assert.True(shine.Window.IsActive);
        stage.Frames(40);
        Assert.False(shine.Window.IsActive);
    }

    [Theory]
    [InlineData("English")]
    [InlineData("Arabic")]
    public void Pictures_show_every_control(string language)
    {
        using var stage = new UITestWindow(1920, 1080, language);
        stage.Root.Add(new Surface((in brush, area) => brush.Fill(area, 0, Colour.Hex(0x8ED0F2), Colour.Hex(0x4E9CD8))));
        stage.Put(ControlStates.Controls(), 24, 24, 1124, 1032);
        stage.Put(ControlStates.Signs(), 1172, 24, 724, 540);
        stage.Put(ControlStates.Inbox(), 1340, 640, 556, 416);
        stage.Show($"states-{language}");
    }

    [Theory]
    [InlineData("English")]
    [InlineData("Arabic")]
    public void Example_screens_fit_into_every_window(string language)
    {
        foreach (var (size, width, height) in new[] { ("wide", 1920, 1080), ("43", 1024, 768), ("small", 854, 480) })
        {
            foreach (var (name, build) in ExampleScreens.All)
            {
                using var stage = new UITestWindow(width, height, language);
                stage.Root.Add(new Surface((in brush, area) => brush.Fill(area, 0, Colour.Hex(0x8ED0F2), Colour.Hex(0x4E9CD8))));
                build().Object.SetParent(stage.Root);
                stage.Show($"{name}-{size}-{language}");
            }
        }
    }
}
