using System.Reflection;

namespace Harborside.Game.Foundation;

/// <summary>
/// Finds classes by the interface that they implement, by reflection: saved features, views of the scene, parts of the HUD, popups, groups
/// of game data. So a new class needs no entry in a list.
/// </summary>
public static class TypeDiscovery
{
    private static readonly HashSet<Assembly> Assemblies = [typeof(TypeDiscovery).Assembly];
    private static readonly Lazy<Type[]> All = new(
        () => [.. Assemblies.SelectMany(assembly => assembly.GetTypes()).Where(type => type is { IsClass: true, IsAbstract: false })]);

    /// <summary>Searches this assembly too. Must be called before the first search.</summary>
    public static void Include(Assembly assembly)
    {
        if (Assemblies.Add(assembly) && All.IsValueCreated)
            throw new InvalidOperationException($"Include {assembly.GetName().Name} before the first search for classes.");
    }

    /// <summary>
    /// All classes that implement the interface or derive from the class. An open generic interface matches all its constructed types.
    /// </summary>
    public static IEnumerable<Type> FindTypes(Type role) => role.IsGenericTypeDefinition
        ? All.Value.Where(type => type.GetInterfaces().Any(made => made.IsGenericType && made.GetGenericTypeDefinition() == role))
        : All.Value.Where(type => type.IsAssignableTo(role));

    /// <summary>
    /// Returns a function that creates an object of the class. The only constructor takes either nothing or the argument.
    /// </summary>
    public static Func<TNeeds, T> GetFactory<TNeeds, T>(Type type)
    {
        var constructor = type.GetConstructors().Single();
        var takesNeeds = constructor.GetParameters().Length > 0;
        return needs => (T)constructor.Invoke(BindingFlags.DoNotWrapExceptions, null, takesNeeds ? [needs] : [], null);
    }

    /// <summary>Returns a static method of the class as a delegate.</summary>
    public static TDelegate GetMethod<TDelegate>(Type type, string name)
        where TDelegate : Delegate =>
        type.GetMethod(name)!.CreateDelegate<TDelegate>();
}
