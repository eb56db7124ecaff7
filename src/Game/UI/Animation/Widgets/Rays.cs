namespace Harborside.Game.UI;

/// <summary>Light that turns behind something great.</summary>
public sealed class Rays : Component
{
    public required IReadOnlyList<Graphic> Graphics { get; init; }

    public required Tweener Tweener { get; init; }

    public void SetColor(Colour colour)
    {
        foreach (var ray in Graphics)
            ray.Colour = colour;
    }

    public void StartAnimation() => Tweener.PlayIfStopped();

    public void StopAnimation() => Tweener.StopIfPlaying();
}
