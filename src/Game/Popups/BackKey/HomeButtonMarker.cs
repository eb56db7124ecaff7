using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>Marks a button that returns to the player's own town or ends an emergency. Escape clicks it as well.</summary>
public sealed class HomeButtonMarker(QVBButton button) : Component
{
    public static void Mark(QVBButton button) => button.Object.Add(new HomeButtonMarker(button));

    /// <summary>Clicks the marked button. Returns false if there is none that the player could click now.</summary>
    public static bool TryClick(SceneObject screen)
    {
        if (screen.GetInChildren<HomeButtonMarker>()
            .FirstOrDefault(marker => marker.IsLive && Application.Current.Events.CanClick(marker.Object)) is not { } marker)
            return false;
        marker.Press();
        return true;
    }

    private void Press() => button.Click();
}
