using static Harborside.Game.UI.Build;

namespace Harborside.Game.UI;

/// <summary>Builders for what the town has, such as cards of buildings and prices. They are called like all others: <c>Build.Price()</c>.</summary>
public static partial class TownBuild
{
    extension(Build)
    {
        /// <summary>A card for something that the player can get, with its name and picture.</summary>
        /// <param name="name">The title.</param>
        /// <param name="rarity">The colour, by rarity: gray, blue, purple or gold.</param>
        /// <param name="chips">Optional details below the picture, such as amounts.</param>
        /// <param name="action">An optional button.</param>
        public static FrameViewWithHeader Card(UIText name, Tone rarity, Component picture, Component? chips = null, Component? action = null) =>
            new(name, rarity, picture, chips, action);

        /// <summary>A pyramid of 1, 3, 6 or 10 equal pictures, depending on the number of rows.</summary>
        public static PictureStack PictureStack(Sprite picture, int rows) => Fill(
            New("Pile").Add(new PictureStack(rows)),
            [.. Enumerable.Range(0, rows * (rows + 1) / 2).Select(_ => Build.Picture(picture, 0, 0))]);

        /// <summary>The picture of a building for a card, on which it stands on grass.</summary>
        public static BuildingPicture Picture(string name = "")
        {
            var picture = new BuildingPicture();
            if (name.Length > 0)
                picture.Show(Resources.Pictures[name], Resources.Pictures[$"{name}-shadow"]);
            return picture;
        }

        /// <summary>The picture of a building in the middle of the given size, for rewards.</summary>
        public static BuildingPicture Building(float width, float height) =>
            new BuildingPicture { MaxScale = float.MaxValue, IsCentred = true }.Wide(width).High(height);
    }
}
