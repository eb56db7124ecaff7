namespace Harborside.Engine.Tests;

public sealed class CornerShapeTests
{
    [Theory]
    [InlineData(8, 0, 0, false)]
    [InlineData(8, 0, 0, true)]
    [InlineData(3, 2, 0, false)]
    public void Corner_in_the_glyph_atlas_is_surrounded_by_empty_pixels(float radius, float stroke, float blur, bool isInverted)
    {
        var shape = new CornerShape(radius, stroke, blur) { IsInverted = isInverted };
        var picture = shape.Paint(new GlyphAtlas());
        Assert.NotEqual(0, Enumerable.Range(0, shape.Size).Aggregate(0, (ink, step) => ink | At(step, step)));
        for (var step = -1; step <= shape.Size; step++)
            Assert.Equal((0, 0, 0, 0), (At(step, -1), At(step, shape.Size), At(-1, step), At(shape.Size, step)));

        int At(int x, int y) => picture.Texture!.Opacity[((picture.Y + y) * GlyphPage.Width) + picture.X + x];
    }
}
