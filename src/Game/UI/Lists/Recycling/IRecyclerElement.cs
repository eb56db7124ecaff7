using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>One entry of a <see cref="RecyclerScrollRect{TView, TElement}"/>: a small value that knows what its view will show.</summary>
public interface IRecyclerElement
{
    /// <summary>In units of the canvas.</summary>
    Vector2 Size { get; }
}
