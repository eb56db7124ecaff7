using System.Numerics;

namespace Harborside.Game.Buildings;

/// <summary>
/// Keeps a grown town quiet. Where many balloons with profit stand close together, one of them is large; the others wait, small, until it
/// has been tapped.
/// </summary>
public sealed class BalloonCrowd
{
    // Around each large one. The ground is seen from the side, so it is half as far to those behind.
    private static readonly Vector2 Room = new(340, 170);

    private readonly List<ProfitBalloon> _balloons = [];

    public void Add(ProfitBalloon balloon)
    {
        if (_balloons.Contains(balloon))
            return;
        balloon.SetLarge(HasRoom(balloon), isAnimated: false);
        _balloons.Add(balloon);
    }

    public void Remove(ProfitBalloon balloon)
    {
        if (!_balloons.Remove(balloon) || !balloon.IsLarge)
            return;
        foreach (var other in _balloons)
        {
            if (!other.IsLarge && HasRoom(other))
                other.SetLarge(true, isAnimated: true);
        }
    }

    private bool HasRoom(ProfitBalloon balloon)
    {
        foreach (var other in _balloons)
        {
            if (other.IsLarge && other != balloon && ((other.Place - balloon.Place) / Room).LengthSquared() < 1)
                return false;
        }
        return true;
    }
}
