using Harborside.Game.UI;

namespace Harborside.Game.EventIsland;

/// <summary>What the island is called, and how long it stays. A tap explains it.</summary>
public sealed class EventIslandHUDBanner : Component
{
    public static Component Create(EventIslandEvent islandEvent)
    {
        var name = Build.Title().White(Tone.Purple).Middle();
        name.LocalizedString = islandEvent.Title;
        var banner = Build.Banner(name, Tone.Purple);
        var timer = Build.Timer();
        timer.Object.Add(new DateTimeTimerView(timer.Words!)).StartTimer(islandEvent.EndTime);
        FocusRing.Around(banner.Object.Add(new Button())).Clicked += islandEvent.ShowInfoPopup;
        return Build.Column(8, banner, timer.Centred()).Object.Add(new EventIslandHUDBanner());
    }
}
