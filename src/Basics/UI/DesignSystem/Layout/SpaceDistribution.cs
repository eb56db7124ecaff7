namespace Harborside.Game.UI;

/// <summary>
/// Distributes the length of a row or column among its views. Views with a share divide the free space; if there is too little, the others
/// shrink towards their minimum size.
/// </summary>
/// <param name="room">The available length without the gaps.</param>
internal struct SpaceDistribution(float room)
{
    private float _shares, _fixed, _shrinkable;

    /// <summary>The free space that no view fills.</summary>
    public readonly float Rest => _shares == 0 ? Free : 0;

    private readonly float Free => Math.Max(0, room - _fixed);

    public void Add(LayoutSize size, float share)
    {
        _shares += share;
        _fixed += share > 0 ? 0 : size.Preferred;
        _shrinkable += share > 0 ? 0 : size.Preferred - size.Min;
    }

    /// <summary>Returns the length of a view. Call it after all views were added.</summary>
    public readonly float GetLength(LayoutSize size, float share)
    {
        var shrinking = room < _fixed && _shrinkable > 0 ? Math.Min(1, (_fixed - room) / _shrinkable) : 0;
        return share > 0 ? Free * share / _shares : size.Preferred - ((size.Preferred - size.Min) * shrinking);
    }
}
