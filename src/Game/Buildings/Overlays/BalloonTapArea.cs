using Harborside.Game.CityLife;

namespace Harborside.Game.Buildings;

/// <summary>
/// Extends the clickable area of balloons, because they are small and some move: a click close to one counts for it, not for what is
/// behind. Balloons with <see cref="ButtonGridTileIcon.IsCollectable"/> have priority. The others don't take clicks from buildings
/// beside them.
/// </summary>
public sealed class BalloonTapArea : Component, IIslandPointerHandler
{
    private readonly Dictionary<int, ButtonGridTileIcon> _pressed = [];
    private readonly IslandInput _islandInput;
    private readonly CanvasGroup _overlays;

    /// <param name="overlays">The parent of all balloons.</param>
    public BalloonTapArea(SceneObject overlays, IslandInput islandInput)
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

    // The click goes to the balloon that was pressed, even if that has moved away.
    public bool HandlePointerClick(Pointer pointer)
    {
        if (!_pressed.Remove(pointer.Id, out var balloon))
            return false;
        if (balloon.Button.IsLive)
            balloon.Button.Click();
        return true;
    }

    public bool HandlePointerUp(Pointer pointer) => _pressed.ContainsKey(pointer.Id);

    // Balloons that are collected by dragging across them also react to a drag that begins beside them.
    public bool HandleDrag(Pointer pointer)
    {
        if (!_pressed.TryGetValue(pointer.Id, out var balloon))
            return false;
        if (balloon.IsLive && balloon is IDrag draggable)
            draggable.OnDrag(pointer);
        return true;
    }

    protected override void OnDestroyed() => _islandInput.UnregisterPointerHandler(this);

    private ButtonGridTileIcon? FindNearest(Pointer pointer)
    {
        var (nearest, shortest) = (default(ButtonGridTileIcon), float.PositiveInfinity);
        if (!_overlays.BlocksPointers)
            return null;
        var onlyCollectable = pointer.Current.Object?.GetInParents<GridTileView>() != null;
        foreach (var balloon in Object.GetInChildren<ButtonGridTileIcon>())
        {
            if ((onlyCollectable && !balloon.IsCollectable) || !balloon.IsInReach(pointer.Position, out var distance))
                continue;
            if (balloon.IsCollectable && !onlyCollectable)
                (onlyCollectable, shortest) = (true, float.PositiveInfinity);
            if (distance < shortest)
                (nearest, shortest) = (balloon, distance);
        }
        return nearest;
    }
}
