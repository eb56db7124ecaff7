namespace Harborside.Studio;

/// <summary>The opening between two eyelids or lips, seen from the front: two arcs that meet in the corners.</summary>
public sealed record Slit(float X, float Y, float Width, float Corner, float Top, float Bottom, float Slant = 0, float Round = 2.3f)
{
    /// <summary>Returns the distance to the edge, which is negative inside.</summary>
    public float At(float x, float y)
    {
        var across = (x - X) / Width;
        var height = y - Y - Slant * across;
        var bow = Bow(across);
        var slope = MathF.Max(MathF.Abs(Top - Corner), MathF.Abs(Bottom - Corner)) / Width * Round * MathF.Min(1.2f, MathF.Abs(across));
        var edge = MathF.Max(height - Corner - (Top - Corner) * bow,
            Corner + (Bottom - Corner) * bow - height) / MathF.Sqrt(1 + slope * slope);
        return MathF.Max(edge, (MathF.Abs(across) - 1) * Width);
    }

    /// <summary>Returns the height of a position above the line through the middle of the opening.</summary>
    public float Above(float x, float y)
    {
        var across = (x - X) / Width;
        return y - Y - Slant * across - Corner - ((Top + Bottom) / 2 - Corner) * Bow(across);
    }

    public float Upper(float x)
    {
        var across = (x - X) / Width;
        return Y + Slant * across + Corner + (Top - Corner) * Bow(across);
    }

    private float Bow(float across) => 1 - MathF.Pow(MathF.Min(1.4f, MathF.Abs(across)), Round);
}
