using System.Collections.Concurrent;
using System.Reflection;

namespace Harborside.Engine;

internal enum Hook
{
    FirstFrame,
    Update,
    LateUpdate,
    Paused,
}

/// <summary>Knows which components override which hooks, and calls them in the order in which they were created.</summary>
internal sealed class ComponentHooks
{
    private static readonly ConcurrentDictionary<Type, Hook[]> HooksByType = new();

    private static readonly string[] Methods =
    [
        nameof(Component.OnFirstFrame), nameof(Component.OnUpdate), nameof(Component.OnLateUpdate), nameof(Component.OnPaused),
    ];

    private readonly ComponentList[] _lists = [.. Methods.Select(_ => new ComponentList())];
    private long _created;

    public void Add(Component component)
    {
        component.Order = ++_created;
        var hooks = HooksByType.GetOrAdd(component.GetType(), FindOverridden);
        foreach (var hook in hooks)
            _lists[(int)hook].Add(component);
        component.AwaitsFirstFrame = hooks is [Hook.FirstFrame, ..];
    }

    public void Remove(Component component)
    {
        foreach (var hook in HooksByType[component.GetType()])
            _lists[(int)hook].Remove(component);
    }

    /// <summary>Calls the hook of every live component that overrides it.</summary>
    public void Run(Hook hook, bool isPaused = false)
    {
        var list = _lists[(int)hook];
        if (list.Count == 0)
            return;
        list.BeginWalk();
        // Components that are created by a first-frame hook get their own first frame at once. For all other hooks, new components wait
        // until the next call.
        for (int index = 0, end = list.Count; index < (hook is Hook.FirstFrame ? list.Count : end); index++)
        {
            if (list[index] is { IsLive: true } component)
                Call(component, hook, isPaused);
        }
        list.EndWalk();
    }

    private void Call(Component component, Hook hook, bool isPaused)
    {
        try
        {
            switch (hook)
            {
                case Hook.FirstFrame:
                    component.AwaitsFirstFrame = false;
                    _lists[(int)Hook.FirstFrame].Remove(component);
                    component.OnFirstFrame();
                    break;
                case Hook.Update when !component.AwaitsFirstFrame:
                    component.OnUpdate();
                    break;
                case Hook.LateUpdate when !component.AwaitsFirstFrame:
                    component.OnLateUpdate();
                    break;
                case Hook.Paused:
                    component.OnPaused(isPaused);
                    break;
            }
        }
        catch (Exception exception)
        {
            Log.Exception(exception);
        }
    }

    private static Hook[] FindOverridden(Type type)
    {
        const BindingFlags instance = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
        return [.. Enum.GetValues<Hook>().Where(hook => type.GetMethod(Methods[(int)hook], instance)!.DeclaringType != typeof(Component))];
    }
}
