using System.Numerics;

namespace Harborside.Game.Buildings;

/// <summary>
/// Declutters the profit balloons of a town. Of balloons that are close together only the most valuable one is large; the others stay small
/// until it has been collected.
/// </summary>
public sealed class BalloonDeclutterer
{
    // Radii of the ellipse around a large balloon in which others stay small. The isometric view halves vertical distances.
    private static readonly Vector2 Radius = new(340, 170);

    // Small balloons grow only after this pause, so that none changes its size while the player is still collecting.
    private const double SecondsBeforeGrowing = 0.7;

    // In descending order of Worth.
    private readonly List<ProfitBalloon> _balloons = [];
    private double _growsAt = double.PositiveInfinity;

    public void Add(ProfitBalloon balloon)
    {
        if (!_balloons.Contains(balloon))
            Insert(balloon);
    }

    /// <summary>Call it when <see cref="ProfitBalloon.Worth"/> has changed.</summary>
    public void Rank(ProfitBalloon balloon)
    {
        if (_balloons.Remove(balloon))
            Insert(balloon);
    }

    /// <param name="position">In pixels of the screen.</param>
    public ProfitBalloon? FindAt(Vector2 position) => _balloons.Find(balloon => balloon.IsInReach(position));

    public void Remove(ProfitBalloon balloon)
    {
        if (_balloons.Remove(balloon))
            _growsAt = Application.Current.Clock.RealTime + SecondsBeforeGrowing;
    }

    /// <summary>Called each frame. Enlarges small balloons when the player has stopped collecting.</summary>
    public void EnlargeWhenIdle()
    {
        if (Application.Current.Clock.RealTime >= _growsAt)
            EnlargeSmall();
    }

    // Less valuable balloons nearby become small.
    private void Insert(ProfitBalloon balloon)
    {
        var index = _balloons.FindIndex(other => other.Worth < balloon.Worth);
        _balloons.Insert(index < 0 ? _balloons.Count : index, balloon);
        Show(balloon, ShouldBeLarge(balloon), isAnimated: false);
        var lessValuable = _balloons.FindAll(other => other.IsLarge && other.Worth < balloon.Worth && IsBeside(other, balloon));
        if (lessValuable.Count == 0)
            return;
        foreach (var other in lessValuable)
            Show(other, isLarge: false, isAnimated: false);
        EnlargeSmall();
    }

    private void EnlargeSmall()
    {
        _growsAt = double.PositiveInfinity;
        foreach (var balloon in _balloons)
        {
            if (!balloon.IsLarge && ShouldBeLarge(balloon))
                Show(balloon, isLarge: true, isAnimated: true);
        }
    }

    // A balloon never shrinks under the pointer, because the player may be about to click it.
    private static void Show(ProfitBalloon balloon, bool isLarge, bool isAnimated)
    {
        if (isLarge || !balloon.IsLarge || !IsUnderPointer(balloon))
            balloon.SetLarge(isLarge, isAnimated);
    }

    private static bool IsUnderPointer(ProfitBalloon balloon)
    {
        foreach (var pointer in Application.Current.Events.Pointers)
        {
            if (balloon.IsInReach(pointer.Position))
                return true;
        }
        return false;
    }

    // Of equally valuable neighbours the one that is already large stays so.
    private bool ShouldBeLarge(ProfitBalloon balloon)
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

    private static bool IsBeside(ProfitBalloon other, ProfitBalloon balloon) => ((other.Place - balloon.Place) / Radius).LengthSquared() < 1;
}
