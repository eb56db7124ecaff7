namespace Harborside.Engine;

/// <summary>Finds the components that handle a pointer event, and calls them.</summary>
public static class PointerDispatch
{
    /// <summary>The target or its nearest parent with a live component of type <typeparamref name="T"/>.</summary>
    public static SceneObject? FindHandler<T>(SceneObject? target)
        where T : class, IPointerHandler
    {
        for (var node = target; node != null; node = node.Parent)
        {
            for (var index = 0; index < node.Components.Count; index++)
            {
                if (node.Components[index] is T && node.Components[index].IsLive)
                    return node;
            }
        }
        return null;
    }

    /// <summary>Calls the components of type <typeparamref name="T"/> on the handler of the target, and returns the handler.</summary>
    internal static SceneObject? Tell<T>(SceneObject? target, Pointer pointer, Action<T, Pointer> tell)
        where T : class, IPointerHandler =>
        Tell<T, Action<T, Pointer>>(target, pointer, tell, static (role, source, inner) => inner(role, source));

    internal static SceneObject? Tell<T, TMore>(SceneObject? target, Pointer pointer, TMore more, Action<T, Pointer, TMore> tell)
        where T : class, IPointerHandler
    {
        var handler = FindHandler<T>(target);
        for (var index = 0; handler != null && index < handler.Components.Count; index++)
        {
            if (handler.Components[index] is T role && handler.Components[index].IsLive)
                Guard(role, pointer, more, tell);
        }
        return handler;
    }

    /// <summary>Sends exit and enter events to the old and the new target and their parents. Common parents get neither.</summary>
    internal static void Enter(Pointer pointer, SceneObject? target)
    {
        var former = pointer.Entered;
        if (former == target)
            return;
        pointer.Entered = target;
        for (var node = former; node != null; node = node.Parent)
        {
            if (!node.Contains(target))
                TellOne<IPointerExit>(node, pointer, static (role, source) => role.OnPointerExit(source));
        }
        for (var node = target; node != null; node = node.Parent)
        {
            if (!node.Contains(former))
                TellOne<IPointerEnter>(node, pointer, static (role, source) => role.OnPointerEnter(source));
        }
    }

    private static void TellOne<T>(SceneObject node, Pointer pointer, Action<T, Pointer> tell)
        where T : class
    {
        for (var index = 0; index < node.Components.Count; index++)
        {
            if (node.Components[index] is T role && node.Components[index].IsLive)
                Guard(role, pointer, tell, static (role, source, inner) => inner(role, source));
        }
    }

    private static void Guard<T, TMore>(T role, Pointer pointer, TMore more, Action<T, Pointer, TMore> tell)
    {
        try
        {
            tell(role, pointer, more);
        }
        catch (Exception exception)
        {
            Log.Exception(exception);
        }
    }
}
