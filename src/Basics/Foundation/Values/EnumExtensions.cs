namespace Harborside.Game.Foundation;

public static class EnumExtensions
{
    /// <summary>Whether the container has all flags of the value. Zero is contained only in zero.</summary>
    public static bool Contains<TEnum>(this TEnum container, TEnum value)
        where TEnum : struct, Enum =>
        EqualityComparer<TEnum>.Default.Equals(value, default)
            ? EqualityComparer<TEnum>.Default.Equals(container, default)
            : container.HasFlag(value);

    /// <summary>The single flags of an enum (1, 2, 4, ...) up to the first one without a name.</summary>
    public static IReadOnlyList<TEnum> GetAllBaseValues<TEnum>()
        where TEnum : struct, Enum =>
        [.. Enumerable.Range(0, 32).Select(bit => (TEnum)Enum.ToObject(typeof(TEnum), 1 << bit)).TakeWhile(Enum.IsDefined)];
}
