namespace Harborside.Engine;

/// <summary>The position of a drawn glyph in a texture. Lengths are in pixels.</summary>
/// <param name="Texture">Null if there is nothing to see.</param>
/// <param name="Left">From the pen's position to the left edge.</param>
/// <param name="Top">From the baseline up to the upper edge.</param>
/// <param name="X">Position in the texture, from its upper left corner.</param>
internal readonly record struct GlyphPicture(Texture? Texture, int Left, int Top, int Width, int Height, int X, int Y);
