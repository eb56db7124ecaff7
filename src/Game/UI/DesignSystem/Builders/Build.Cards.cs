namespace Harborside.Game.UI;

public static partial class Build
{
    /// <summary>Something that one can own: its name, its picture on its own bit of sky, what it gives, what to do with it.</summary>
    /// <param name="rarity">Gray, blue, purple, gold.</param>
    public static Card Card(UIText name, Tone rarity, Component picture, Component? chips = null, Component? action = null) =>
        new(name, rarity, picture, chips, action);

    /// <summary>Much of something for a card: 1, 3, 6 or 10 of it, in so many rows.</summary>
    public static PictureStack PictureStack(Sprite picture, int rows) => Fill(
        New("Pile").Add(new PictureStack(rows)),
        [.. Enumerable.Range(0, rows * (rows + 1) / 2).Select(_ => Picture(picture, 0, 0))]);

    /// <summary>A building for a card, which gives it a lawn to stand on.</summary>
    public static BuildingPicture Picture(string name = "")
    {
        var picture = new BuildingPicture();
        if (name.Length > 0)
            picture.Show(Resources.Pictures[name], Resources.Pictures[$"{name}-shadow"]);
        return picture;
    }
}
