using System.Collections;

namespace Harborside.Game.World;

/// <summary>The tiles of an area, with V in the outer loop and U in the inner one. A foreach loop doesn't allocate memory.</summary>
public readonly struct GridTiles(GridArea area) : IEnumerable<GridIndex>
{
    public Enumerator GetEnumerator() => new(area);

    IEnumerator<GridIndex> IEnumerable<GridIndex>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public struct Enumerator(GridArea area) : IEnumerator<GridIndex>
    {
        private readonly int _count = area.Size.U > 0 && area.Size.V > 0 ? area.Size.Magnitude : 0;
        private int _position = -1;

        public readonly GridIndex Current => new(
            area.Index.U - area.Size.U + 1 + (_position % area.Size.U), area.Index.V - area.Size.V + 1 + (_position / area.Size.U));

        readonly object IEnumerator.Current => Current;

        public bool MoveNext() => ++_position < _count;

        public void Reset() => _position = -1;

        public readonly void Dispose()
        {
        }
    }
}
