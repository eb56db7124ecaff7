using Harborside.Game.Economy;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>The icons above one tile, walker or vehicle. Of those with a priority only the most important one is shown.</summary>
public sealed class GridTileIconManager(OverlayManager overlayManager) : Component
{
    private readonly Dictionary<GridTileIconType, GridTileIcon> _icons = [];
    private readonly List<GridTileIcon> _alwaysActiveIcons = [];
    private readonly List<GridTileIcon> _priorityIcons = [];
    private bool _isListening;

    /// <summary>
    /// Returns the icon of a type, creating it if necessary. The caller initializes it, also whenever its contents change.
    /// </summary>
    public T SetIcon<T>(GridTileIconType iconType, bool withPriority)
        where T : GridTileIcon
    {
        if (_icons.TryGetValue(iconType, out var existing))
            return (T)existing;
        ListenForIcons();
        var icon = (T)overlayManager.CreateIcon(Object, iconType);
        icon.HideInstant();
        _icons.Add(iconType, icon);
        if (withPriority)
        {
            _priorityIcons.Add(icon);
            _priorityIcons.OrderByDescendingNonAlloc(static icon => icon.Priority);
        }
        else
        {
            _alwaysActiveIcons.Add(icon);
        }
        UpdateVisibility();
        return icon;
    }

    public void RemoveIcon(GridTileIconType iconType)
    {
        if (!_icons.Remove(iconType, out var icon))
            return;
        _alwaysActiveIcons.Remove(icon);
        _priorityIcons.Remove(icon);
        icon.Remove();
        UpdateVisibility();
    }

    public T? FindIcon<T>()
        where T : GridTileIcon =>
        _icons.Values.OfType<T>().FirstOrDefault();

    /// <summary>Shows or removes a balloon that can be clicked.</summary>
    public void ToggleButton(GridTileIconType iconType, bool isShown, Action onClicked)
    {
        if (isShown)
            SetIcon<ButtonGridTileIcon>(iconType, withPriority: true).Initialize(onClicked);
        else
            RemoveIcon(iconType);
    }

    /// <summary>Shows the progress bar of a process, or removes the bar if the process is null.</summary>
    public void ShowProgress(ITimingProcess? process, Action onClicked, ProgressBarType progressBarType = ProgressBarType.Building_Green)
    {
        if (process != null)
            SetIcon<ProgressOverlay>(GridTileIconType.ProgressOverlay, withPriority: false).Initialize(process, progressBarType, onClicked);
        else
            RemoveIcon(GridTileIconType.ProgressOverlay);
    }

    protected override void OnEnabled() => UpdateVisibility();

    // Subscribes only when the first icon is added: most tiles never have one.
    private void ListenForIcons()
    {
        if (_isListening)
            return;
        _isListening = true;
        var visibility = overlayManager.VisibilityHandler;
        Listen(OnVisibilityChanged, on => visibility.VisibilityChangedEvent += on, on => visibility.VisibilityChangedEvent -= on);
        Listen(
            OnVisibilityChanged, on => IsometricGridView.TilesHiddenChangedEvent += on, on => IsometricGridView.TilesHiddenChangedEvent -= on);
    }

    private void OnVisibilityChanged(bool isVisible) => UpdateVisibility();

    private bool CanShowIcon(GridTileIcon icon) =>
        overlayManager.VisibilityHandler.IsVisible && (icon.ShowWhileTilesHidden || !IsometricGridView.TilesHidden);

    private void UpdateVisibility()
    {
        // OverlayLink hides the icons of inactive objects. When an island is destroyed, the overlays can be gone before the tiles.
        if (_icons.Count == 0 || !IsLive || !overlayManager.Exists())
            return;
        var height = 0f;
        foreach (var icon in _alwaysActiveIcons)
        {
            icon.Toggle(CanShowIcon(icon));
            height += icon.IsVisible ? icon.Object.Rect.Size.Y : 0;
        }
        var shown = _priorityIcons.Find(CanShowIcon);
        foreach (var icon in _priorityIcons)
        {
            icon.SetLift(height);
            icon.Toggle(icon == shown);
        }
    }
}
