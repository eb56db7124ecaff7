namespace Harborside.Game.Foundation;

/// <summary>Conversions between enums and their numbers. They don't check whether the enum has a value with this number.</summary>
public static class UnsafeEnumExtensions
{
    public static int ToInt<T>(this T value)
        where T : struct, Enum =>
        Convert.ToInt32(value);

    public static T ToEnum<T>(this int number)
        where T : struct, Enum =>
        (T)Enum.ToObject(typeof(T), number);
}
