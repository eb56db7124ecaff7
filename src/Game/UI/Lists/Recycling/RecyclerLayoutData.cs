using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>Where the elements of a list are.</summary>
/// <param name="Size">Of everything together.</param>
/// <param name="Anchor">The edge of the window from which everything hangs, as a point of its rectangle.</param>
/// <param name="Elements">Their rectangles, counted from the lower left corner of the whole.</param>
public sealed record RecyclerLayoutData(Vector2 Size, Vector2 Anchor, Rect[] Elements);
