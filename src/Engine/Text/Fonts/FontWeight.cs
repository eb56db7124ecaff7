namespace Harborside.Engine;

/// <summary>How heavy letters are, on the scale that all fonts use.</summary>
public enum FontWeight
{
    Regular = 400,
    Bold = 700,
    Black = 900,
}
