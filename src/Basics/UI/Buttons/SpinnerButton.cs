namespace Harborside.Game.UI;

/// <summary>A button with a loading spinner.</summary>
public sealed class SpinnerButton : Component
{
    private readonly Spinner _spinner = Build.Spinner(44);

    public SpinnerButton(UIText text, Tone tone)
    {
        Button = Build.Button(text, tone);
        _spinner.Object.IsActive = false;
        Button.With(_spinner, 0.5f, 0.46f).Object.Add(this);
    }

    public QVBButton Button { get; }

    public void Toggle(bool showSpinner, bool showContent) =>
        (_spinner.Object.IsActive, Button.Texts[0].Object.IsActive) = (showSpinner, showContent);
}
