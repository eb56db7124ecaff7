namespace Harborside.Game.Foundation;

public static class TypeExtensions
{
    /// <summary>The name of a type for messages, such as "Dictionary&lt;String,Int32&gt;".</summary>
    public static string GetFriendlyName(this Type type) => type.IsGenericType
        ? $"{type.Name.Split('`')[0]}<{string.Join(",", type.GetGenericArguments().Select(GetFriendlyName))}>"
        : type.Name;
}
