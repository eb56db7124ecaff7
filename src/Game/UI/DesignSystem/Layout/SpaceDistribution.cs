namespace Harborside.Game.UI;

/// <summary>
/// How things in a line share its length. Whoever has a share takes what the others leave; where there is too little, all give way as
/// far as they can.
/// </summary>
/// <param name="room">Without the gaps.</param>
internal struct SpaceDistribution(float room)
{
    private float _shares, _kept, _spare;

    /// <summary>What nobody takes.</summary>
    public readonly float Rest => _shares == 0 ? Free : 0;

    private readonly float Free => Math.Max(0, room - _kept);

    public void Add(LayoutSize size, float share)
    {
        _shares += share;
        _kept += share > 0 ? 0 : size.Preferred;
        _spare += share > 0 ? 0 : size.Preferred - size.Min;
    }

    /// <summary>Once all are known.</summary>
    public readonly float GetLength(LayoutSize size, float share)
    {
        var giving = room < _kept && _spare > 0 ? Math.Min(1, (_kept - room) / _spare) : 0;
        return share > 0 ? Free * share / _shares : size.Preferred - ((size.Preferred - size.Min) * giving);
    }
}
