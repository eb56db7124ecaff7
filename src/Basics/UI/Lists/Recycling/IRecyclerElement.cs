using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>An element of a <see cref="RecyclerScrollRect{TView, TElement}"/>: the data that a view shows while it is visible.</summary>
public interface IRecyclerElement
{
    /// <summary>The size of the view, in canvas units.</summary>
    Vector2 Size { get; }
}
