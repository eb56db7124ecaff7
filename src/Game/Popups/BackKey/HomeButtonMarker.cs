using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>Marks the button that leads back to the player's town. Escape presses it, too.</summary>
public sealed class HomeButtonMarker(QVBButton button) : Component
{
    public static void Mark(QVBButton button) => button.Object.Add(new HomeButtonMarker(button));

    /// <summary>Goes there, if the player is elsewhere and may leave.</summary>
    public static bool TryGo(SceneObject screen)
    {
        if (screen.GetInChildren<HomeButtonMarker>().FirstOrDefault(way => way.IsLive && Application.Current.Events.CanClick(way.Object)) is not { } way)
            return false;
        way.Press();
        return true;
    }

    private void Press() => button.Click();
}
