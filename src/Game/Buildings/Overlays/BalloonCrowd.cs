using System.Numerics;

namespace Harborside.Game.Buildings;

/// <summary>
/// Keeps a grown town quiet. Where many balloons with profit stand close together, only one that has no richer one beside it is large; the
/// others wait, small, until it has been tapped. From afar fewer are large, and one tap takes a whole neighbourhood.
/// </summary>
public sealed class BalloonCrowd
{
    // Around each large one. The ground is seen from the side, so it is half as far to those behind.
    private static readonly Vector2 Room = new(340, 170);

    // Compared with the zoom at which islands open. Who stays at the border doesn't see them come and go.
    private const float Far = 1.5f, Near = 1.3f, FarRoom = 2.2f;

    // Nothing grows under the hand of somebody who is still collecting.
    private const double SecondsOfRest = 0.7;

    // The richest come first.
    private readonly List<ProfitBalloon> _balloons = [];
    private bool _isFar;
    private double _settlesAt = double.PositiveInfinity;

    public void Add(ProfitBalloon balloon)
    {
        if (!_balloons.Contains(balloon))
            Enter(balloon);
    }

    /// <summary>What is in it has changed.</summary>
    public void Rank(ProfitBalloon balloon)
    {
        if (_balloons.Remove(balloon))
            Enter(balloon);
    }

    /// <param name="distance">1 is how an island opens.</param>
    public void SeeFrom(float distance)
    {
        if (_isFar == (distance > (_isFar ? Near : Far)))
            return;
        _isFar = !_isFar;
        foreach (var balloon in _balloons)
            Show(balloon, isLarge: false, isAnimated: false);
        foreach (var balloon in _balloons)
            Show(balloon, StandsOut(balloon), isAnimated: false);
    }

    /// <param name="position">On the screen.</param>
    public ProfitBalloon? FindAt(Vector2 position) => _balloons.Find(balloon => balloon.IsInReach(position, out _));

    /// <summary>Those that are taken with a balloon, while they are too far away to be tapped one by one.</summary>
    public IReadOnlyList<ProfitBalloon> FindNeighbours(ProfitBalloon balloon) =>
        _isFar ? _balloons.FindAll(other => other != balloon && IsBeside(other, balloon)) : [];

    public void Remove(ProfitBalloon balloon)
    {
        if (_balloons.Remove(balloon))
            _settlesAt = Application.Current.Clock.RealTime + SecondsOfRest;
    }

    /// <summary>To be asked each frame.</summary>
    public void Settle()
    {
        if (Application.Current.Clock.RealTime >= _settlesAt)
            FillGaps();
    }

    // Poorer ones step back.
    private void Enter(ProfitBalloon balloon)
    {
        var index = _balloons.FindIndex(other => other.Worth < balloon.Worth);
        _balloons.Insert(index < 0 ? _balloons.Count : index, balloon);
        Show(balloon, StandsOut(balloon), isAnimated: false);
        var poorer = _balloons.FindAll(other => other.IsLarge && other.Worth < balloon.Worth && IsBeside(other, balloon));
        if (poorer.Count == 0)
            return;
        foreach (var other in poorer)
            Show(other, isLarge: false, isAnimated: false);
        FillGaps();
    }

    private void FillGaps()
    {
        _settlesAt = double.PositiveInfinity;
        foreach (var balloon in _balloons)
        {
            if (!balloon.IsLarge && StandsOut(balloon))
                Show(balloon, isLarge: true, isAnimated: true);
        }
    }

    // Nor does any shrink under a hand that aims at it.
    private static void Show(ProfitBalloon balloon, bool isLarge, bool isAnimated)
    {
        if (isLarge || !balloon.IsLarge || !IsAimedAt(balloon))
            balloon.SetLarge(isLarge, isAnimated);
    }

    private static bool IsAimedAt(ProfitBalloon balloon)
    {
        foreach (var pointer in Application.Current.Events.Pointers)
        {
            if (balloon.IsInReach(pointer.Position, out _))
                return true;
        }
        return false;
    }

    // Of equal ones the first is large.
    private bool StandsOut(ProfitBalloon balloon)
    {
        foreach (var other in _balloons)
        {
            if (other.Worth < balloon.Worth)
                break;
            if (other != balloon && (other.IsLarge || other.Worth > balloon.Worth) && IsBeside(other, balloon))
                return false;
        }
        return true;
    }

    private bool IsBeside(ProfitBalloon other, ProfitBalloon balloon) =>
        ((other.Place - balloon.Place) / (_isFar ? Room * FarRoom : Room)).LengthSquared() < 1;
}
