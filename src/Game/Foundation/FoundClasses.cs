using System.Reflection;

namespace Harborside.Game.Foundation;

/// <summary>
/// Finds the classes that play a role in the game, so that a new one needs no line in any list: saved features, views of the scene, parts
/// of the HUD, popups, groups of game data.
/// </summary>
public static class FoundClasses
{
    private static readonly HashSet<Assembly> Assemblies = [typeof(FoundClasses).Assembly];
    private static readonly Lazy<Type[]> All = new(
        () => [.. Assemblies.SelectMany(assembly => assembly.GetTypes()).Where(type => type is { IsClass: true, IsAbstract: false })]);

    /// <summary>Lets its classes be found too. To be called before anybody has looked.</summary>
    public static void Include(Assembly assembly)
    {
        if (Assemblies.Add(assembly) && All.IsValueCreated)
            throw new InvalidOperationException($"{assembly.GetName().Name} comes too late.");
    }

    /// <summary>All classes with that role. An open generic interface stands for all that are made from it.</summary>
    public static IEnumerable<Type> With(Type role) => role.IsGenericTypeDefinition
        ? All.Value.Where(type => type.GetInterfaces().Any(made => made.IsGenericType && made.GetGenericTypeDefinition() == role))
        : All.Value.Where(type => type.IsAssignableTo(role));

    /// <summary>Makes such a class by its one constructor, which may take what it needs.</summary>
    public static Func<TNeeds, T> GetMaker<TNeeds, T>(Type type)
    {
        var constructor = type.GetConstructors().Single();
        var takesNeeds = constructor.GetParameters().Length > 0;
        return needs => (T)constructor.Invoke(BindingFlags.DoNotWrapExceptions, null, takesNeeds ? [needs] : [], null);
    }

    /// <summary>A static method of such a class, ready to be called without further searching.</summary>
    public static TDelegate GetMethod<TDelegate>(Type type, string name)
        where TDelegate : Delegate =>
        type.GetMethod(name)!.CreateDelegate<TDelegate>();
}
