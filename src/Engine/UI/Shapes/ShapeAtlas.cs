namespace Harborside.Engine;

/// <summary>
/// Corners of boxes, painted once for each size. They lie between the glyphs, so that boxes and their texts are drawn at once.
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
