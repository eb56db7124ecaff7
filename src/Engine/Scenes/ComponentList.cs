namespace Harborside.Engine;

/// <summary>
/// Components in the order in which they were created. Call <see cref="BeginWalk"/> before a loop over them and <see cref="EndWalk"/> after
/// it: components that are removed meanwhile become null.
/// </summary>
internal sealed class ComponentList
{
    private readonly List<(long Order, Component? Component)> _entries = [];
    private int _removed;
    private int _walks;

    public int Count => _entries.Count;

    public Component? this[int index] => _entries[index].Component;

    public void Add(Component component) => _entries.Add((component.Order, component));

    public void Remove(Component component)
    {
        var index = IndexOf(component.Order);
        if (index < 0 || _entries[index].Component == null)
            return;
        _entries[index] = (component.Order, null);
        _removed++;
        RemoveGaps();
    }

    public void BeginWalk() => _walks++;

    public void EndWalk()
    {
        _walks--;
        RemoveGaps();
    }

    private void RemoveGaps()
    {
        if (_walks > 0 || _removed <= _entries.Count / 2)
            return;
        _entries.RemoveAll(static entry => entry.Component == null);
        _removed = 0;
    }

    private int IndexOf(long order)
    {
        int low = 0, high = _entries.Count - 1;
        while (low <= high)
        {
            var middle = (low + high) / 2;
            var found = _entries[middle].Order;
            if (found == order)
                return middle;
            if (found < order)
                low = middle + 1;
            else
                high = middle - 1;
        }
        return -1;
    }
}
