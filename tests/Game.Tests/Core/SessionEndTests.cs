using System.Collections;
using System.Reflection;
using System.Runtime.CompilerServices;
using Harborside.Game.Core;
using Harborside.Game.Persistence;

namespace Harborside.Game.Tests.Core;

/// <summary>
/// A player who leaves the game running for a week begins many sessions. Objects of old ones would fill the memory and still handle events.
/// </summary>
public sealed class SessionEndTests : IDisposable
{
    private readonly TestTime _time = new();

    private static Model Model => ((IModelSceneRequest)Loader.LastSceneRequest!).Model!;

    public void Dispose() => _time.Dispose();

    [Fact]
    public void All_models_of_a_session_are_released_when_the_next_one_begins()
    {
        _time.EnterTown();
        _time.Frames(300);
        var models = FindModels();
        Assert.True(models.Count > 200, $"Only {models.Count} models were found");
        Loader.LoadScene(new SessionRestartSceneRequest(Model, isSaved: true));
        _time.AwaitScene("Game");
        _time.Frames(300);
        for (var time = 0; time < 3; time++)
        {
            GC.Collect();
            GC.WaitForPendingFinalizers();
        }
        Assert.Empty(models.Where(model => model.TryGetTarget(out _)).GroupBy(Name).Select(group => $"{group.Count()} {group.Key}"));

        static string Name(WeakReference<IStorable> model) => model.TryGetTarget(out var left) ? left.GetType().Name : "";
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    private static List<WeakReference<IStorable>> FindModels()
    {
        HashSet<object> reachable = new(ReferenceEqualityComparer.Instance) { Model, Model.StorageController, Application.Current };
        AddReachable(Model.Device, reachable);
        AddReachable(Model.Forever, reachable);
        var permanent = reachable.ToHashSet(ReferenceEqualityComparer.Instance);
        AddReachable(Model.Game!, reachable);
        return [.. reachable.Except(permanent, ReferenceEqualityComparer.Instance).OfType<IStorable>().Select(model => new WeakReference<IStorable>(model))];
    }

    /// <summary>Adds all objects that can be reached through the fields of an object. Event handlers don't count.</summary>
    private static void AddReachable(object start, HashSet<object> reachable)
    {
        Stack<object> open = new([start]);
        while (open.TryPop(out var next))
        {
            if (next is string or Delegate or MemberInfo or Task or Component or SceneObject || next.GetType().IsPrimitive
                || (!next.GetType().IsValueType && !reachable.Add(next)))
                continue;
            if (next is Array array)
            {
                if (!array.GetType().GetElementType()!.IsPrimitive)
                    Add(array);
                continue;
            }
            for (var type = next.GetType(); type != null; type = type.BaseType)
                Add(type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
                    .Where(field => !field.FieldType.IsPrimitive && !field.FieldType.IsPointer && !field.FieldType.IsByRefLike)
                    .Select(field => field.GetValue(next)));
        }

        void Add(IEnumerable values)
        {
            foreach (var value in values)
            {
                if (value != null)
                    open.Push(value);
            }
        }
    }
}
