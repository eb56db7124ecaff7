namespace Harborside.Engine.Tests;

public sealed class TextMeshTests
{
    private readonly GlyphAtlas _atlas = new();
    private readonly TextLayout _layout = new();
    private readonly TextMesh _mesh = new();

    [Theory]
    [InlineData("a <b>b</b>\nc")]
    [InlineData("لا سلام")]
    [InlineData("ที่น้ำ")]
    public void Every_character_has_four_vertices(string text)
    {
        Build(text, new TextPaint(Colour.White));
        Assert.Equal(0, _mesh.FirstLetterVertex);
        Assert.True(_mesh.Vertices.Length >= text.Length * 4);
        for (var vertex = 0; vertex < text.Length * 4; vertex++)
            Assert.Equal(vertex / 4, _mesh.GetCharacter(vertex));

        // Spaces and markup have no area, but are within the bounds of the text.
        for (var character = 0; character < text.Length; character++)
        {
            var (corner, opposite) = (_mesh.Vertices[character * 4].Position, _mesh.Vertices[(character * 4) + 2].Position);
            Assert.Equal(text[character] is ' ' or '<' or '>' or '/' or '\n', corner == opposite && !char.IsLetter(text[character]));
            Assert.InRange(corner.X, -2, _layout.Size.X + 2);
        }
    }

    [Fact]
    public void Shadow_and_outline_come_before_the_letters()
    {
        Build("ab", TextPaint.Label(Colour.White, Colour.Black));
        Assert.Equal(16, _mesh.FirstLetterVertex);
        Assert.Equal([0, 1, 0, 1, 0, 1], Enumerable.Range(0, 6).Select(quad => _mesh.GetCharacter(quad * 4)));
        Assert.Equal(24, _mesh.Parts.ToArray().Single().VertexCount);

        float WidthOf(int quad) => _mesh.Vertices[(quad * 4) + 1].Position.X - _mesh.Vertices[quad * 4].Position.X;
        Assert.InRange(WidthOf(2) - WidthOf(4), 40 * 0.18f - 1.5f, 40 * 0.18f + 1.5f);
    }

    [Fact]
    public void Changing_a_number_in_a_label_allocates_nothing()
    {
        var text = new char[16];
        void ChangeNumber()
        {
            for (var number = 1_000; number < 2_000; number++)
            {
                text.AsSpan().TryWrite($"{number} coins", out var length);
                Build(text.AsSpan(0, length), TextPaint.Label(Colour.White, Colour.Black));
            }
        }
        ChangeNumber();
        Assert.Equal(0, Allocations.Count(ChangeNumber));
    }

    [Fact]
    public void Full_atlas_is_emptied_between_two_frames()
    {
        var size = 300;
        while (_atlas.Revision == 0)
        {
            Build("ABCDEFGHIJKLMNOPQRSTUVWXYZ", new TextPaint(Colour.White), size--);
            Assert.Equal(0, _atlas.Revision);
            _atlas.BeginFrame();
            Assert.True(size > 100);
        }
        Build("A", new TextPaint(Colour.White));
        Assert.Contains(_mesh.Parts[0].Texture.Opacity, pixel => pixel != 0);
    }

    private void Build(ReadOnlySpan<char> text, TextPaint look, float size = 40)
    {
        _layout.Arrange(text, new TextFormat { Size = size, HasMarkup = true, Anchor = TextAnchor.LowerLeft });
        _mesh.Build(_layout, _atlas, look);
    }
}
