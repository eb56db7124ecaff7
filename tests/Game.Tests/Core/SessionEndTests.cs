using System.Collections;
using System.Reflection;
using System.Runtime.CompilerServices;
using Harborside.Game.Core;
using Harborside.Game.Persistence;

namespace Harborside.Game.Tests.Core;

/// <summary>Who plays for a week begins many sessions. What an old one leaves behind would cost him memory, and listen to the new one.</summary>
public sealed class SessionEndTests : IDisposable
{
    private readonly TestTime _time = new();

    private static Model Model => ((IModelSceneRequest)Loader.LastSceneRequest!).Model!;

    public void Dispose() => _time.Dispose();

    [Fact]
    public void No_model_of_a_session_outlives_it()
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
        HashSet<object> known = new(ReferenceEqualityComparer.Instance) { Model, Model.StorageController, Application.Current };
        Follow(Model.Device, known);
        Follow(Model.Forever, known);
        var lasting = known.ToHashSet(ReferenceEqualityComparer.Instance);
        Follow(Model.Game!, known);
        return [.. known.Except(lasting, ReferenceEqualityComparer.Instance).OfType<IStorable>().Select(model => new WeakReference<IStorable>(model))];
    }

    /// <summary>Adds everything that hangs on an object. Who only listens doesn't.</summary>
    private static void Follow(object start, HashSet<object> known)
    {
        Stack<object> open = new([start]);
        while (open.TryPop(out var next))
        {
            if (next is string or Delegate or MemberInfo or Task or Component or SceneObject || next.GetType().IsPrimitive
                || (!next.GetType().IsValueType && !known.Add(next)))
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
