namespace Harborside.Game.UI;

/// <summary>A button that shows that it is still working.</summary>
public sealed class SpinnerButton : Component
{
    public required QVBButton Button { get; init; }

    public required SceneObject SpinnerRoot { get; init; }

    public required SceneObject ContentRoot { get; init; }

    public void Toggle(bool showSpinner, bool showContent)
    {
        SpinnerRoot.IsActive = showSpinner;
        ContentRoot.IsActive = showContent;
    }
}
