namespace Harborside.Engine;

/// <summary>
/// Finds room for rectangles on pages that are all of one size, and takes it back. Every page is cut into shelves, on which rectangles
/// of about the same height stand side by side.
/// </summary>
internal sealed class ShelfPacker(int pageSize)
{
    private readonly List<Shelf> _shelves = [];

    public int Pages { get; private set; }

    /// <summary>A place on a page, counted from its upper left corner.</summary>
    public readonly record struct Slot(int Page, int Left, int Top, int Width, int Height);

    public void AddPages(int count)
    {
        for (; count > 0; count--)
            _shelves.Add(new Shelf(Pages++, 0, pageSize, pageSize));
    }

    public Slot? Take(int width, int height)
    {
        // The shelf that fits best; a new one where all others would waste much.
        var best = -1;
        for (var index = 0; index < _shelves.Count; index++)
        {
            var shelf = _shelves[index];
            if (shelf.Height >= height && shelf.HasRoom(width) && (best < 0 || Waste(shelf, height) < Waste(_shelves[best], height)))
                best = index;
        }
        if (best < 0)
            return null;
        if (_shelves[best] is { IsEmpty: true } empty && empty.Height > height)
        {
            _shelves.Insert(best + 1, new Shelf(empty.Page, empty.Top + height, empty.Height - height, pageSize));
            empty.Height = height;
        }
        return new Slot(_shelves[best].Page, _shelves[best].Take(width), _shelves[best].Top, width, height);
    }

    public void Free(Slot slot)
    {
        var index = _shelves.FindIndex(shelf => shelf.Page == slot.Page && shelf.Top == slot.Top);
        _shelves[index].Free(slot.Left, slot.Width);
        JoinWithNext(index);
        if (index > 0)
            JoinWithNext(index - 1);
    }

    // An empty shelf can be cut to size, but then less is left for tall ones.
    private static int Waste(Shelf shelf, int height) => shelf.IsEmpty ? height / 4 : shelf.Height - height;

    private void JoinWithNext(int index)
    {
        if (index + 1 >= _shelves.Count)
            return;
        var (shelf, next) = (_shelves[index], _shelves[index + 1]);
        if (!shelf.IsEmpty || !next.IsEmpty || shelf.Page != next.Page)
            return;
        shelf.Height += next.Height;
        _shelves.RemoveAt(index + 1);
    }

    private sealed class Shelf(int page, int top, int height, int width)
    {
        private readonly List<(int Left, int Width)> _free = [(0, width)];

        public int Page => page;

        public int Top => top;

        public int Height { get; set; } = height;

        public bool IsEmpty => _free is [var only] && only.Width == width;

        public bool HasRoom(int wanted) => _free.Exists(gap => gap.Width >= wanted);

        public int Take(int wanted)
        {
            var index = _free.FindIndex(gap => gap.Width >= wanted);
            var (left, room) = _free[index];
            if (room == wanted)
                _free.RemoveAt(index);
            else
                _free[index] = (left + wanted, room - wanted);
            return left;
        }

        public void Free(int left, int freed)
        {
            var index = _free.FindIndex(gap => gap.Left > left);
            if (index < 0)
                index = _free.Count;
            _free.Insert(index, (left, freed));
            Join(index);
            if (index > 0)
                Join(index - 1);
        }

        private void Join(int index)
        {
            if (index + 1 >= _free.Count || _free[index].Left + _free[index].Width != _free[index + 1].Left)
                return;
            _free[index] = (_free[index].Left, _free[index].Width + _free[index + 1].Width);
            _free.RemoveAt(index + 1);
        }
    }
}
