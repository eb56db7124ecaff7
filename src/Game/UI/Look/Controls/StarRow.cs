namespace Harborside.Game.UI;

/// <summary>Golden stars for what is won, empty ones for what is left.</summary>
public sealed class StarRow : Component
{
    public required IReadOnlyList<Image> Stars { get; init; }

    public void Show(int won)
    {
        for (var index = 0; index < Stars.Count; index++)
            Stars[index].Sprite = Resources.Pictures[index < won ? "icon-experience" : "icon-emptyStar"];
    }
}
