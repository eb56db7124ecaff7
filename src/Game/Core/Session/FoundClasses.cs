namespace Harborside.Game.Core;

/// <summary>
/// Finds the classes that play a role in the game, so that a new one needs no line in any list: saved features, views of the scene, parts
/// of the HUD, popups, groups of game data.
/// </summary>
public static class FoundClasses
{
    private static readonly Type[] All = [.. typeof(FoundClasses).Assembly.GetTypes().Where(type => type is { IsClass: true, IsAbstract: false })];

    /// <summary>All classes with that role. An open generic interface stands for all that are made from it.</summary>
    public static IEnumerable<Type> With(Type role) => role.IsGenericTypeDefinition
        ? All.Where(type => type.GetInterfaces().Any(made => made.IsGenericType && made.GetGenericTypeDefinition() == role))
        : All.Where(type => type.IsAssignableTo(role));

    /// <summary>A static method of such a class, ready to be called without further searching.</summary>
    public static TDelegate GetMethod<TDelegate>(Type type, string name)
        where TDelegate : Delegate =>
        type.GetMethod(name)!.CreateDelegate<TDelegate>();
}
