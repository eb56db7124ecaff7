namespace Harborside.Engine;

/// <summary>
/// Corners of boxes, drawn once for each size. They are in the same atlas as the glyphs, so that boxes and their texts are drawn together.
/// </summary>
internal sealed class ShapeAtlas(GlyphAtlas atlas)
{
    private readonly Dictionary<CornerShape, GlyphPicture> _corners = [];
    private int _revision;

    public GlyphPicture Get(CornerShape shape)
    {
        if (_revision != atlas.Revision)
        {
            _revision = atlas.Revision;
            _corners.Clear();
        }
        if (!_corners.TryGetValue(shape, out var picture))
            _corners[shape] = picture = shape.Paint(atlas);
        return picture;
    }
}
