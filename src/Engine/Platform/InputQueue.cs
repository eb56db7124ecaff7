using System.Runtime.InteropServices;

namespace Harborside.Engine;

/// <summary>
/// Input events that haven't been handled yet, in order. Windows and scripts add them, and the event system handles them once per frame.
/// </summary>
public sealed class InputQueue
{
    private readonly List<InputEvent> _events = [];

    public ReadOnlySpan<InputEvent> Events => CollectionsMarshal.AsSpan(_events);

    public void Add(in InputEvent input) => _events.Add(input);

    internal void Remove(int count) => _events.RemoveRange(0, count);
}
