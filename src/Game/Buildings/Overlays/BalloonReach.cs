using Harborside.Game.CityLife;

namespace Harborside.Game.Buildings;

/// <summary>
/// A click close to a balloon is meant for it, not for the house or the land behind: balloons are small, and some are carried away while the
/// player aims. What waits to be taken comes first. What only opens a window leaves the houses around it to those who press them.
/// </summary>
public sealed class BalloonReach : Component, IIslandPointerHandler
{
    private readonly Dictionary<int, ButtonGridTileIcon> _pressed = [];
    private readonly IslandInput _islandInput;
    private readonly CanvasGroup _overlays;

    /// <param name="overlays">What holds all balloons.</param>
    public BalloonReach(SceneObject overlays, IslandInput islandInput)
    {
        (_islandInput, _overlays) = (islandInput, overlays.Get<CanvasGroup>()!);
        islandInput.RegisterPointerHandler(this);
        overlays.Add(this);
    }

    public IslandPointerHandlerPriority Priority => IslandPointerHandlerPriority.Balloons;

    public bool AllowWhileBlocked => false;

    public bool HandlePointerDown(Pointer pointer)
    {
        _pressed.Remove(pointer.Id);
        if (pointer.Button is not PointerButton.Left || FindNearest(pointer) is not { } balloon)
            return false;
        _pressed[pointer.Id] = balloon;
        return true;
    }

    // What was pressed counts, wherever it is now.
    public bool HandlePointerClick(Pointer pointer)
    {
        if (!_pressed.Remove(pointer.Id, out var balloon))
            return false;
        if (balloon.Button.IsLive)
            balloon.Button.Click();
        return true;
    }

    public bool HandlePointerUp(Pointer pointer) => _pressed.ContainsKey(pointer.Id);

    // What is taken by a stroke is taken by one that begins beside it, too.
    public bool HandleDrag(Pointer pointer)
    {
        if (!_pressed.TryGetValue(pointer.Id, out var balloon))
            return false;
        if (balloon.IsLive && balloon is IDrag stroke)
            stroke.OnDrag(pointer);
        return true;
    }

    protected override void OnDestroyed() => _islandInput.UnregisterPointerHandler(this);

    private ButtonGridTileIcon? FindNearest(Pointer pointer)
    {
        var (nearest, shortest) = (default(ButtonGridTileIcon), float.PositiveInfinity);
        if (!_overlays.BlocksPointers)
            return null;
        var takesOnly = pointer.Current.Object?.GetInParents<GridTileView>() != null;
        foreach (var balloon in Object.GetInChildren<ButtonGridTileIcon>())
        {
            if ((takesOnly && !balloon.HasSomethingToTake) || !balloon.IsInReach(pointer.Position, out var distance))
                continue;
            if (balloon.HasSomethingToTake && !takesOnly)
                (takesOnly, shortest) = (true, float.PositiveInfinity);
            if (distance < shortest)
                (nearest, shortest) = (balloon, distance);
        }
        return nearest;
    }
}
