using Harborside.Game.World;

namespace Harborside.Game.Shop;

/// <summary>Places rectangles in the cells of a grid, close together and near the middle of the first row.</summary>
public sealed class DynamicLayoutGrid(int maximumColumns)
{
    private readonly HashSet<GridIndex> _occupied = [];
    private List<GridIndex> _hints = [new(0, 0)];
    private int _lastColumn;
    private int _lastRow;

    /// <summary>The number of columns and rows that are in use.</summary>
    public (int Columns, int Rows) CurrentSize => (_lastColumn + 1, _lastRow + 1);

    /// <returns>The upper left cell of the element, or <see cref="GridIndex.Invalid"/> if it is wider than the grid.</returns>
    public GridIndex InsertElement(int columns, int rows)
    {
        if (columns > maximumColumns)
        {
            Log.Error($"Item is too large to fit on the grid: {columns} > {maximumColumns}");
            return GridIndex.Invalid;
        }
        var place = _hints.Exists(Fits) ? _hints.Find(Fits) : new GridIndex(0, _lastRow + 1);
        Occupy(place, columns, rows);
        return place;

        bool Fits(GridIndex hint) => hint.U + columns <= maximumColumns && !Cells(hint, columns, rows).Any(_occupied.Contains);
    }

    private static IEnumerable<GridIndex> Cells(GridIndex place, int columns, int rows) =>
        from row in Enumerable.Range(place.V, rows) from column in Enumerable.Range(place.U, columns) select new GridIndex(column, row);

    private void Occupy(GridIndex place, int columns, int rows)
    {
        _occupied.UnionWith(Cells(place, columns, rows));
        (_lastColumn, _lastRow) = (Math.Max(_lastColumn, place.U + columns - 1), Math.Max(_lastRow, place.V + rows - 1));

        _hints.Clear();
        if (_lastColumn < maximumColumns)
            _hints.Add(new GridIndex(_lastColumn + 1, 0));
        if (_lastColumn > maximumColumns / 2)
            _hints.Add(new GridIndex(0, _lastRow + 1));
        for (var row = 0; row < _lastRow; row++)
        {
            var column = Enumerable.Range(0, _lastColumn).FirstOrDefault(free => !_occupied.Contains(new GridIndex(free, row)), -1);
            if (column >= 0)
                _hints.Add(new GridIndex(column, row));
        }
        _hints = [.. _hints.OrderBy(hint => Square(hint.U - (_lastColumn / 2)) + Square(hint.V))];

        static int Square(int number) => number * number;
    }
}
