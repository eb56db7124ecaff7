using System.Numerics;
using Harborside.Game.UI;
using static Harborside.Game.UI.Build;

namespace Harborside.Game.Tests;

[Collection("Window")]
public sealed class LookTests
{
    [Fact]
    public void A_button_gives_under_the_finger_and_sleeps_when_its_group_does()
    {
        using var stage = new LookStage(960, 540);
        var button = Button("Build");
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
        Assert.Equal(Tints.Off, button.ButtonImage.Face);
        group.IsInteractable = true;
        Assert.Equal([false, true], interactable);
    }

    [Fact]
    public void Rows_hand_out_their_room_and_narrow_grids_have_fewer_columns()
    {
        using var stage = new LookStage(1920, 1080);
        var (grown, half) = (Body("Name").Grow(2), Body("Value").Grow());
        var cells = Enumerable.Range(0, 6).Select(_ => (Component)Gap(50)).ToArray();
        var grid = Grid(5, Near, cells);
        stage.Put(Row(Near, Icon("cash", 100), grown, half), 0, 0, 500 + (2 * Near), 100);
        stage.Put(grid, 0, 200, (3 * CardWidth) + (2 * Near), 400);
        stage.Show("layout");
        Assert.Equal([800 / 3f, 400 / 3f], new[] { grown, half }.Select(view => view.Object.Rect.Size.X), (a, b) => MathF.Abs(a - b) < 0.01f);
        Assert.Equal(3, cells.Select(cell => cell.Object.Rect.AnchoredPosition.X).Distinct().Count());
        Assert.Equal(new Vector2(CardWidth, (400 - Near) / 2), cells[0].Object.Rect.Size);
    }

    [Fact]
    public void Every_control_has_its_picture()
    {
        using var stage = new LookStage(1920, 1080);
        stage.Root.Add(new Surface { Style = (in brush, area) => brush.Fill(area, 0, Colour.Hex(0x8ED0F2), Colour.Hex(0x4E9CD8)) });
        stage.Put(Framed(Surfaces.Sheet(30, 8), Column(19,
            Row(18, Button("Build"), Button("Look", Tone.Blue), Button("Stop", Tone.Red), Button("No", Tone.Gray), Button("Gold", Tone.Gold, "gold"), Button("Rare", Tone.Purple)),
            Row(18, Tool("move"), Tool("bin", Tone.Red), Close(), Round("shop", Tone.Green, 124), Round("map")),
            Row(26, Toggle(), Toggle(true), Slider(), Input("Your name").Grow()),
            Row(Near, Title("Title 48").White(), Spring(), Heading("Heading 36"), Strong("Strong 30")),
            Row(Near, Body("Body 24, the text to read"), Spring(), Body("Quiet").Quiet(), Small("Small 20")),
            Row(Near, Badge("3"), Badge("12"), Badge(), Flag("NEW"), Flag("SALE", Tone.Red), Burst("-25%", 80), Spring(), Timer("2 d 4 h"), Timer("12 min", true)),
            Row(Near, Chip("people", "24"), Chip("experience", "12"), Reward("cash", "2,500", 72), Stars(2, 3, 42), Star("24"), Spinner()),
            Row(Near, Progress().Grow(), Progress(ProgressBarType.Default_Gold).Grow()),
            Property("profit", "Profit", "320", "+45"),
            Property("jobs", "Workers", "18/24")), Insets.All(30)), 24, 24, 1124, 1032);
        stage.Put(Card("Cottage", Tone.Blue, Picture(null, 200, 200), Row(Tight, Chip("people", "24"), Chip("experience", "12")), Button("Place").High(68).Stand(Stand.Fill), hasLawn: true), 1200, 40, 280, 376);
        stage.Put(Card("Cottage", Tone.Gold, Icon("gold", 150)), 1500, 40, 280, 376);
        var window = Window("Tear it down?", Tone.Red, Column(Near, Heading("The café will be gone for good.").Middle().Wrapped(), Body("You can also put it into the warehouse and build it again later.").Quiet().Middle().Wrapped()),
            Row(Near, Button("Tear down", Tone.Red).Grow(), Button("Keep it").Grow()), width: Narrow);
        stage.Put(window, 1170, 500, 720, 400);
        stage.Show("states");
        Assert.All(stage.Root.GetInChildren<Image>().Where(image => image.Object.Name != "Picture"), image => Assert.NotNull(image.Sprite));
    }
}
