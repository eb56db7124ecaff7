namespace Harborside.Engine;

/// <summary>How a glyph is painted into the atlas. All are shares of its size.</summary>
/// <param name="Stroke">How far it grows beyond its edges.</param>
/// <param name="Corner">The radius of its corners.</param>
internal readonly record struct GlyphShape(float Stroke, float Corner, float Blur);
