using System.Diagnostics;
using Harborside.Engine;
using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Popups;
using Harborside.Game.Quests;
using Harborside.Game.Social;
using Harborside.Game.UI;
using static Harborside.Game.UI.Build;
using static Harborside.Game.UI.TownBuild;

namespace Harborside.Benchmarks;

/// <summary>Measures how long a large popup takes to open, and what open popups allocate.</summary>
public static class PopupBenchmarks
{
    private const int Times = 60;
    private const int FramesToSettle = 600;

    private static readonly string[] Houses = ["villa", "cottage", "townhouse", "roundTower", "balconyHouse"];

    /// <summary>
    /// Milliseconds to create a popup of the shop's size, with nine tabs and fifteen complete cards, and to run the first frame in which it
    /// can be drawn.
    /// </summary>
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

    /// <summary>Bytes allocated in a frame while a popup is open over a full town. Of several popups, the one that allocates most counts.</summary>
    public static double AllocateWhileOpen()
    {
        using var city = FullTown.Create();
        GameScreen.Show(city);

        // Until the effects of all buildings have played once.
        for (var frame = 0; frame < FramesToSettle; frame++)
            city.Advance(TimeSpan.FromSeconds(0.1));
        PopupRequest[] requests =
        [
            new ShopPopupRequest(ShopMenuTabs.Residential), new BuildingWarehousePopupRequest(), new DailyQuestsPopupRequest(),
            new SocialPopupRequest(), new WheelOfFortunePopupRequest(),
        ];
        return requests.Max(request => AllocateIn(city, request));
    }

    private static double AllocateIn(GrownCity city, PopupRequest request)
    {
        city.ClosePopupsAndTutorials();
        city.Game.PopupManager.RequestSinglePopup(request);
        return Enumerable.Range(0, 4 * Times).Select(_ => PlayFrame(city)).Skip(2 * Times).Order().ElementAt(Times);
    }

    private static double PlayFrame(GrownCity city)
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        city.Advance(TimeSpan.FromSeconds(1 / 60.0));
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
