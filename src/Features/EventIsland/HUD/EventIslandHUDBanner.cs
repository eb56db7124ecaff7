using Harborside.Game.UI;

namespace Harborside.Game.EventIsland;

/// <summary>The name of the event island, with the time until it ends. A click explains the event.</summary>
public sealed class EventIslandHUDBanner : Component
{
    // The width in narrow windows. It is enough for the name in all languages.
    private const float MinWidth = 172;

    // The distance by which the label with the time projects below the button.
    private const float TimerOverhang = 19;

    public static Component Create(EventIslandEvent islandEvent)
    {
        var (button, timer) = (Build.SmallButton(new UIText(islandEvent.Title), Tone.Purple), Build.Tag());
        button.Clicked += () =>
        {
            AudioManager.PlayClip(Clip.ButtonClick);
            islandEvent.ShowInfoPopup();
        };
        timer.Object.Add(new DateTimeTimerView(timer.Words!)).StartTimer(islandEvent.EndTime);

        // The area of the banner, which a tutorial highlights, includes the time.
        var area = Build.New("Banner").Add(new EventIslandHUDBanner());
        Placement.Of(area).IgnoresLayout = true;

        // The asset pack of the event is loaded again when the player chooses another language.
        area.Listen<Action<EventIslandEventAssets?>>(
            assets => button.Texts[0].LocalizedString = assets?.Title,
            on => islandEvent.AssetsLoadedEvent += on, on => islandEvent.AssetsLoadedEvent -= on);
        return button.AtLeast(MinWidth).With(timer, 0.5f, 1.05f).Lay(area, new Insets(0, -TimerOverhang, 0, 0));
    }
}
