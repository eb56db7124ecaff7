using System.Runtime.InteropServices;

namespace Harborside.Engine;

/// <summary>
/// What the player did since the last frame, in order. Windows and scripts put events in; the event system reads them once a frame.
/// </summary>
public sealed class InputQueue
{
    private readonly List<InputEvent> _events = [];

    public ReadOnlySpan<InputEvent> Events => CollectionsMarshal.AsSpan(_events);

    public void Add(in InputEvent input) => _events.Add(input);

    internal void Remove(int count) => _events.RemoveRange(0, count);
}
