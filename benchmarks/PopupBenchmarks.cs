using System.Diagnostics;
using Harborside.Engine;
using Harborside.Game.UI;
using static Harborside.Game.UI.Build;

namespace Harborside.Benchmarks;

/// <summary>Measures a popup of the shop's size, with nine tabs and fifteen complete cards.</summary>
public static class PopupBenchmarks
{
    private const int Times = 60;

    private static readonly string[] Houses = ["villa", "cottage", "townhouse", "roundTower", "balconyHouse"];

    /// <summary>Milliseconds to create the popup and to run the first frame in which it can be drawn.</summary>
    public static double Open()
    {
        using var application = new Application();
        var screen = AddScreen(application);
        var times = new double[Times];
        for (var time = 0; time < Times; time++)
        {
            var start = Stopwatch.GetTimestamp();
            var window = Create();
            window.Object.SetParent(screen);
            application.RunFrame();
            times[time] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            window.Object.Destroy();
            application.RunFrame();
        }
        return times[(Times / 2)..].Order().ElementAt(Times / 4);
    }

    public static double AllocateWhileOpen()
    {
        using var application = new Application();
        Create().Object.SetParent(AddScreen(application));
        for (var frame = 0; frame < Times; frame++)
            application.RunFrame();
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var frame = 0; frame < Times; frame++)
            application.RunFrame();
        return GC.GetAllocatedBytesForCurrentThread() - before;
    }

    private static SceneObject AddScreen(Application application)
    {
        var stage = application.Scenes.Persistent.Add(new SceneObject("Interface") { IsRenderRoot = true });
        var screen = new SceneObject("Screen", new UIRect(), stage);
        screen.Add(new Canvas { Camera = new SceneObject("Camera", stage).Add(new Camera()) });
        screen.Add(new PopupPlacement { Beside = PopupLayout.TabWidth });
        return screen;
    }

    private static PopupFrame Create() => PopupFrame(
        UIText.Literal("Homes"),
        Tone.Blue,
        Scrolled(Grid(5, Near, [.. Enumerable.Range(0, 15).Select(NewCard)])),
        tabs: Tabs([.. Enumerable.Range(0, 9).Select(index => Tab("home", UIText.Literal($"Tab {index}")).With(Badge(), 0, 0, 21, 13))]),
        width: Full);

    private static Component NewCard(int index) => Card(
        UIText.Literal($"House {index}"),
        Tone.Blue,
        Picture(Houses[index % Houses.Length]),
        Row(Tight, Chip("people", UIText.Literal($"{index * 7}")), Chip("experience", UIText.Literal($"{index * 3}"))),
        Button(UIText.Literal($"{index * 1234}"), icon: "cash").High(68).Align(CrossAlignment.Fill))
        .With(Burst(UIText.Literal("−25%")), 0.92f, 0.17f);
}
