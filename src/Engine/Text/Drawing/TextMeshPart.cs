namespace Harborside.Engine;

/// <summary>A range of a mesh's vertices that uses one texture.</summary>
public readonly record struct TextMeshPart(Texture Texture, int FirstVertex, int VertexCount);
