namespace Harborside.Engine;

/// <summary>How a glyph is drawn into the atlas. All values are fractions of its size.</summary>
/// <param name="Stroke">By how much the glyph is thickened beyond its edges.</param>
/// <param name="Corner">The radius of the glyph's corners.</param>
internal readonly record struct GlyphShape(float Stroke, float Corner, float Blur);
