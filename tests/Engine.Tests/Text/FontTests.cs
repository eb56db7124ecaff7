namespace Harborside.Engine.Tests;

public sealed class FontTests
{
    [Theory]
    [InlineData("English, Nederlands, Türkçe", true)]
    [InlineData("العربية", true)]
    [InlineData("ไทย", true)]
    [InlineData("\uE123", false)]
    public void Texts_can_be_drawn_if_any_font_contains_their_letters(string text, bool canDraw) =>
        Assert.Equal(canDraw, Font.Default.CanDraw(text));

    [Fact]
    public void Broken_font_is_logged_and_replaced_by_the_default_font()
    {
        var path = Path.Combine(Path.GetTempPath(), Path.GetRandomFileName());
        File.WriteAllText($"{path}-Regular.ttf", "no font");
        List<string> errors = [];
        void Note(LogEntry entry) => errors.Add(entry.Text);
        Log.Logged += Note;
        var font = new Font(path);
        Log.Logged -= Note;
        File.Delete($"{path}-Regular.ttf");

        Assert.Contains(errors, error => error.Contains($"{path}-Regular.ttf"));
        var (broken, sound) = (new TextLayout(), new TextLayout());
        broken.Arrange("Fun", new TextFormat { Font = font });
        sound.Arrange("Fun", new TextFormat());
        Assert.Equal(sound.Size, broken.Size);
    }
}
