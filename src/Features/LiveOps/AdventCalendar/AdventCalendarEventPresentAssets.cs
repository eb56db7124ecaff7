namespace Harborside.Game.LiveOps;

/// <summary>
/// Pictures of the doors of one colour. They have the same size and lie over each other: <see cref="Bottom"/> is the open door, and
/// <see cref="Top"/> covers it until it is opened.
/// </summary>
public sealed class AdventCalendarEventPresentAssets(EventAssetReader reader, string colour)
{
    /// <summary>The closed door in the wall.</summary>
    public Sprite Present { get; } = reader.Image($"{colour}Present");

    public Sprite Top { get; } = reader.Image($"{colour}Present_Top");

    public Sprite Bottom { get; } = reader.Image($"{colour}Present_Bottom");
}
