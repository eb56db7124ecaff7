using System.Numerics;

namespace Harborside.Game.Buildings;

/// <summary>
/// Declutters the profit balloons of a town. Of balloons that are close together only the most valuable one is large; the others stay small
/// until it has been collected. When the camera is zoomed out, fewer are large, and a click collects the neighbours as well.
/// </summary>
public sealed class BalloonDeclutterer
{
    // Radii of the ellipse around a large balloon in which others stay small. The isometric view halves vertical distances.
    private static readonly Vector2 Radius = new(340, 170);

    // Camera distances at which the zoomed-out mode begins and ends; 1 is the zoom at which islands open. Two values avoid flickering.
    private const float Far = 1.5f, Near = 1.3f, FarRadiusFactor = 2.2f;

    // Small balloons grow only after this pause, so that none changes its size while the player is still collecting.
    private const double SecondsBeforeGrowing = 0.7;

    // In descending order of Worth.
    private readonly List<ProfitBalloon> _balloons = [];
    private bool _isFar;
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

    /// <param name="distance">Relative to the zoom at which islands open; greater is farther away.</param>
    public void SetCameraDistance(float distance)
    {
        if (_isFar == (distance > (_isFar ? Near : Far)))
            return;
        _isFar = !_isFar;
        foreach (var balloon in _balloons)
            Show(balloon, isLarge: false, isAnimated: false);
        foreach (var balloon in _balloons)
            Show(balloon, ShouldBeLarge(balloon), isAnimated: false);
    }

    /// <param name="position">In pixels of the screen.</param>
    public ProfitBalloon? FindAt(Vector2 position) => _balloons.Find(balloon => balloon.IsInReach(position, out _));

    /// <summary>
    /// The balloons that are collected together with this one: its neighbours when the camera is zoomed out, otherwise none.
    /// </summary>
    public IReadOnlyList<ProfitBalloon> FindNeighbours(ProfitBalloon balloon) =>
        _isFar ? _balloons.FindAll(other => other != balloon && IsBeside(other, balloon)) : [];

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
            if (balloon.IsInReach(pointer.Position, out _))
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

    private bool IsBeside(ProfitBalloon other, ProfitBalloon balloon) =>
        ((other.Place - balloon.Place) / (_isFar ? Radius * FarRadiusFactor : Radius)).LengthSquared() < 1;
}
