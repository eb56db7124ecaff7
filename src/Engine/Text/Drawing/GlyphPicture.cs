namespace Harborside.Engine;

/// <summary>The place of a painted glyph. Lengths are pixels.</summary>
/// <param name="Texture">Null when there is nothing to see.</param>
/// <param name="Left">From the pen to the left edge.</param>
/// <param name="Top">From the baseline up to the upper edge.</param>
/// <param name="X">Place on the texture, from its upper left corner.</param>
internal readonly record struct GlyphPicture(Texture? Texture, int Left, int Top, int Width, int Height, int X, int Y);
