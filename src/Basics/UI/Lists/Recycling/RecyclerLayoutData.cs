using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>The calculated positions of a list's elements.</summary>
/// <param name="Size">The size of the whole content.</param>
/// <param name="Anchor">The point of the viewport to which the content is anchored, from (0, 0) in the lower left to (1, 1).</param>
/// <param name="LayoutElements">The rectangles of the elements, relative to the lower left corner of the content.</param>
public sealed record RecyclerLayoutData(Vector2 Size, Vector2 Anchor, Rect[] LayoutElements);
