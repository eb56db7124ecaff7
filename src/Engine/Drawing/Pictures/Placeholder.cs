namespace Harborside.Engine;

/// <summary>The pink and black squares that replace missing or damaged pictures, so that they are noticed.</summary>
internal static class Placeholder
{
    private const int Square = 16;
    private const uint Pink = 0xFFFF00FF;
    private const uint Black = 0xFF000000;

    public static uint[] Paint(int width, int height)
    {
        var pixels = new uint[width * height];
        for (var index = 0; index < pixels.Length; index++)
            pixels[index] = ((index % width / Square) + (index / width / Square)) % 2 == 0 ? Pink : Black;
        return pixels;
    }
}
