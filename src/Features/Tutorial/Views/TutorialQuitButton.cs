using Harborside.Game.UI;

namespace Harborside.Game.Tutorial;

/// <summary>A button that lets the player skip a tutorial.</summary>
public sealed class TutorialQuitButton : Component
{
    /// <param name="positionType">The position of the advisor beside whom the button stands; null for the one above a popup.</param>
    public TutorialQuitButton(AdvisorPositionType? positionType, Action onClicked)
    {
        PositionType = positionType;
        var button = Build.Button("tutorial_quit", Tone.Gray);
        button.Clicked += onClicked;
        button.Object.Add(this);
        Object.IsActive = false;
    }

    public AdvisorPositionType? PositionType { get; }
}
