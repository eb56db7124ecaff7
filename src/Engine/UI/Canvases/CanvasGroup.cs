namespace Harborside.Engine;

/// <summary>Settings for all UI objects below it: their opacity, whether they can be used, and whether pointers can hit them.</summary>
public sealed class CanvasGroup : Component
{
    public float Alpha
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            if (IsLive)
                Application.Current.Canvases.MarkChanged();
        }
    } = 1;

    /// <summary>
    /// Whether each graphic fades by itself. This takes less time than fading all as one picture, but what they hide shows through them.
    /// </summary>
    public bool FadesSeparately { get; init; }

    public bool IsInteractable
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            foreach (var control in Object?.GetInChildren<Control>() ?? [])
                control.RefreshState();
        }
    } = true;

    public bool BlocksPointers { get; set; } = true;

    /// <summary>Whether all groups above an object allow it to be used.</summary>
    public static bool IsUsable(SceneObject? node)
    {
        for (; node != null; node = node.Parent)
        {
            if (node.Get<CanvasGroup>() is { IsEnabled: true, IsInteractable: false })
                return false;
        }
        return true;
    }

    /// <summary>Whether all groups above an object allow pointers to hit it.</summary>
    internal static bool CatchesPointers(SceneObject? node)
    {
        for (; node != null; node = node.Parent)
        {
            if (node.Get<CanvasGroup>() is { IsEnabled: true, BlocksPointers: false })
                return false;
        }
        return true;
    }

    protected internal override void OnEnabled() => Application.Current.Canvases.MarkChanged();

    protected internal override void OnDisabled() => Application.Current.Canvases.MarkChanged();
}
