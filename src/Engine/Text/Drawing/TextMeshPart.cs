namespace Harborside.Engine;

/// <summary>A range of a mesh's vertices that shows glyphs of one texture.</summary>
public readonly record struct TextMeshPart(Texture Texture, int FirstVertex, int VertexCount);
