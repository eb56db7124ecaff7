namespace Harborside.Engine;

/// <summary>Rules that hold for everything below: how clear it is, whether it can be used, whether pointers find it.</summary>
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
                Application.Current.Canvases.ChangeOrder();
        }
    } = 1;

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

    /// <summary>Whether everything that lies between an object and its canvas lets it be used.</summary>
    public static bool IsUsable(SceneObject? node)
    {
        for (; node != null; node = node.Parent)
        {
            if (node.Get<CanvasGroup>() is { IsEnabled: true, IsInteractable: false })
                return false;
        }
        return true;
    }

    /// <summary>Whether pointers can hit what stands there.</summary>
    internal static bool CatchesPointers(SceneObject? node)
    {
        for (; node != null; node = node.Parent)
        {
            if (node.Get<CanvasGroup>() is { IsEnabled: true, BlocksPointers: false })
                return false;
        }
        return true;
    }

    protected internal override void OnEnabled() => Application.Current.Canvases.ChangeOrder();

    protected internal override void OnDisabled() => Application.Current.Canvases.ChangeOrder();
}
