namespace Harborside.Game.UI;

/// <summary>The size and weight of a text. <see cref="Small"/> is the minimum.</summary>
public readonly record struct TextSize(float Units, bool IsHeavy)
{
    public static readonly TextSize Small = new(20, false);
    public static readonly TextSize Body = new(24, false);
    public static readonly TextSize Strong = new(30, true);
    public static readonly TextSize Heading = new(36, true);
    public static readonly TextSize Title = new(48, true);
    public static readonly TextSize Hero = new(72, true);
}
