namespace Harborside.Game.UI;

/// <summary>A row of stars, of which the first are golden and the others empty.</summary>
public sealed class StarRow : Component
{
    public StarRow(int count, float size)
    {
        Stars = [.. Enumerable.Range(0, count).Select(_ => Build.Icon("", size))];
        Build.Row(0, [.. Stars]).Centred().Object.Add(this);
    }

    public IReadOnlyList<Image> Stars { get; }

    public void Show(int won)
    {
        for (var index = 0; index < Stars.Count; index++)
            Stars[index].Sprite = Resources.Pictures[index < won ? "icon-experience" : "icon-emptyStar"];
    }
}
