using System.Numerics;

namespace Harborside.Engine.Tests;

public sealed class TextLayoutTests
{
    private static readonly TextFormat Format = new() { Size = 20, Anchor = TextAnchor.UpperLeft };

    private readonly TextLayout _layout = new();

    [Theory]
    [InlineData(180, "Your people want more fun", "Your people want |more fun")]
    [InlineData(70, "Incomprehensible", "Incomp|rehensi|ble")]
    [InlineData(70, "One\n\ntwo-three 4-5", "One\n|\n|two-|three |4-5")]
    [InlineData(70, "1,234,567", "1,234,5|67")]
    [InlineData(130, "ชาวเมืองของคุณต้องการความสนุก", "ชาวเมืองของ|คุณต้องการ|ความสนุก")]
    [InlineData(75, "ดู เพื่อน ๆ", "ดู |เพื่อน ๆ")]
    [InlineData(130, "يريد سكانك المزيد من المرح", "يريد سكانك |المزيد من |المرح")]
    public void Lines_break_between_words_and_only_a_word_that_is_too_long_is_split(float width, string text, string lines)
    {
        _layout.Arrange(text, Format with { IsWrapped = true, Extents = new Vector2(width, 0) });
        Assert.Equal(lines, string.Join('|', ReadLines()));
        Assert.InRange(_layout.Size.X, 1, width);
    }

    [Fact]
    public void Balanced_lines_leave_no_single_word_on_the_last_one()
    {
        var format = Format with { IsWrapped = true, Extents = new Vector2(230, 0) };
        _layout.Arrange("Build a park or a cinema now", format);
        Assert.Equal(["Build a park or a cinema ", "now"], ReadLines());
        _layout.Arrange("Build a park or a cinema now", format with { BalancesLines = true });
        Assert.Equal(["Build a park or ", "a cinema now"], ReadLines());
    }

    [Fact]
    public void Text_shrinks_until_it_fits_and_is_otherwise_cut_with_an_ellipsis()
    {
        var format = Format with { Size = 40, MinSize = 20, HasEllipsis = true, Extents = new Vector2(200, 50) };
        _layout.Arrange("Harbor", format);
        Assert.Equal(40, _layout.FontSize);

        _layout.Arrange("Harborside town", format);
        Assert.InRange(_layout.FontSize, 21, 39);
        Assert.InRange(_layout.Size.X, 180, 200);

        _layout.Arrange("Harborside town", format with { Sizes = [60, 36, 30, 24, 18] });
        Assert.Equal(24, _layout.FontSize);

        _layout.Arrange("Harborside town hall and station", format);
        Assert.Equal(20, _layout.FontSize);
        Assert.InRange(_layout.Size.X, 180, 200);
        _layout.Arrange("Harborside town hall and station", format with { HasEllipsis = false });
        Assert.InRange(_layout.Size.X, 201, 400);

        // A long word isn't split if smaller letters make it fit.
        _layout.Arrange("Incomprehensible", format with { IsWrapped = true, Extents = new Vector2(200, 200) });
        Assert.Equal(["Incomprehensible"], ReadLines());
    }

    [Theory]
    [InlineData("<b>a</b> <i>b</i>", "a b")]
    [InlineData("<size=40>a<color=#FF0000>b</color></size>c", "abc")]
    [InlineData("1 < 2 <u>x</u> </b> <size=x>", "1 < 2 <u>x</u> </b> <size=x>")]
    public void Tags_are_removed_and_everything_else_is_text(string text, string shown)
    {
        _layout.Arrange(text, Format with { HasMarkup = true });
        Assert.Equal(shown, _layout.Text.Letters.ToString());
        _layout.Arrange(text, Format);
        Assert.Equal(text, _layout.Text.Letters.ToString());
    }

    [Fact]
    public void Tags_change_the_size_and_weight_of_their_content()
    {
        var widths = new[] { "mm", "<size=40>m</size>m", "<size=40>mm</size>" }.Select(text =>
        {
            _layout.Arrange(text, Format with { HasMarkup = true });
            return _layout.Size;
        }).ToArray();
        Assert.Equal(widths[0].X * 1.5f, widths[1].X, 0.01f);
        Assert.Equal(widths[0] * 2, widths[2]);

        _layout.Arrange("<b>m</b><i>m</i>m", Format with { HasMarkup = true, Weight = FontWeight.Regular });
        Assert.Equal(3, _layout.Text.Pieces.ToArray().Select(piece => piece.Face).Distinct().Count());
    }

    /// <summary>
    /// The last argument contains the letters as they are drawn, from left to right. Brackets aren't mirrored in it, because that happens
    /// only when they are drawn.
    /// </summary>
    [Theory]
    [InlineData(false, "abc אבג def", "abc גבא def")]
    [InlineData(true, "אבג 123 דה", "הד 123 גבא")]
    [InlineData(true, "אב abc 1,250 גד", "דג abc 1,250 בא")]
    [InlineData(true, "אב (abc) ג", "ג )abc( בא")]
    [InlineData(true, "abc (d) אב", "בא abc (d)")]
    [InlineData(false, "-5% אב!", "-5% בא!")]
    public void Runs_from_right_to_left_are_reversed(bool isRightToLeft, string text, string seen)
    {
        _layout.Arrange(text, Format with { IsRightToLeft = isRightToLeft });
        var letters = Enumerable.Range(0, text.Length).Select(index => (Letter: text[index], X: LeftEdgeOf(index)));
        Assert.Equal(seen, string.Concat(letters.OrderBy(letter => letter.X).Select(letter => letter.Letter)));
    }

    [Fact]
    public void Text_that_was_wrapped_before_has_the_right_order_in_a_single_line()
    {
        var format = Format with { IsRightToLeft = true, IsWrapped = true, Anchor = TextAnchor.UpperRight };
        _layout.Arrange("אב abc def", format with { Extents = new Vector2(75, 100) });
        Assert.Equal(2, _layout.Lines.Length);
        _layout.Arrange("אב abc def", format with { Extents = new Vector2(200, 100) });
        Assert.True(LeftEdgeOf(3) < LeftEdgeOf(7));
    }

    [Fact]
    public void Text_is_aligned_according_to_its_anchor()
    {
        for (var anchor = TextAnchor.UpperLeft; anchor <= TextAnchor.LowerRight; anchor++)
        {
            _layout.Arrange("m", Format with { Anchor = anchor, Extents = new Vector2(200, 100) });
            var (column, row) = ((int)anchor % 3, (int)anchor / 3);
            var caret = _layout.GetCaret(0);
            Assert.Equal((200 - _layout.Size.X) * column / 2, caret.X, 0.01f);
            Assert.Equal((100 - _layout.Size.Y) * (2 - row) / 2, caret.Y, 0.01f);
        }
    }

    [Fact]
    public void Lines_of_other_scripts_are_a_tenth_higher()
    {
        _layout.Arrange("Fun", Format);
        var height = _layout.Size.Y;
        _layout.Arrange("สนุก", Format);
        Assert.Equal(height * 1.1f, _layout.Size.Y, 0.01f);
    }

    [Theory]
    [InlineData("Two words\nand a line\n")]
    [InlineData("مرحبا 123 بكم")]
    [InlineData("ที่นี่ 🎁 ok")]
    public void Clicking_on_a_caret_finds_its_character(string text)
    {
        _layout.Arrange(text, Format with { IsWrapped = true, Extents = new Vector2(300, 100) });
        var carets = Enumerable.Range(0, text.Length + 1).Select(index => _layout.GetCaret(index)).ToArray();
        for (var index = 0; index <= text.Length; index++)
        {
            var found = _layout.FindCharacter(carets[index].Centre);
            Assert.Equal(carets[index], carets[found]);
        }
        Assert.Equal(text.Count(letter => letter == '\n') + 1, carets.Select(caret => caret.Y).Distinct().Count());
    }

    [Fact]
    public void Selection_covers_its_characters_on_every_line()
    {
        _layout.Arrange("abc\ndef", Format);
        List<Rect> areas = [];
        _layout.GetSelection(1, 6, areas);
        Assert.Equal(_layout.GetCaret(1).X, areas[0].X, 0.01f);
        Assert.Equal(_layout.GetCaret(4).X, areas[^1].X, 0.01f);
        Assert.Equal(_layout.GetCaret(6).X, areas[^1].Right, 0.01f);
        Assert.Equal(2, areas.Where(area => area.Width > 0).Select(area => area.Y).Distinct().Count());
    }

    private float LeftEdgeOf(int character)
    {
        List<Rect> areas = [];
        _layout.GetSelection(character, character + 1, areas);
        return areas.Single().X;
    }

    private string[] ReadLines()
    {
        var letters = _layout.Text.Letters.ToString();
        var pieces = _layout.Text.Pieces.ToArray();
        return [.. _layout.Lines.ToArray().Select(line => string.Concat(
            pieces[line.FirstPiece..line.EndPiece].Select(piece => letters.Substring(piece.Start, piece.Length))))];
    }
}
