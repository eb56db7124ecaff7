using System.Numerics;

namespace Harborside.Studio;

/// <summary>The chests that players open, each as a row of pictures in which the lid goes up. The last one is a little too far.</summary>
public sealed class TreasureChests : ICatalogue
{
    // The same size as on the stage, in a window 1080 high.
    private const float Size = 2.7f;

    // The gold swells as soon as it can.
    private static readonly (float Open, float Full)[] Lids =
        [(0, 0), (0.16f, 0.35f), (0.5f, 0.7f), (0.95f, 0.9f), (1.4f, 1), (1.75f, 1), (1.95f, 1), (2.1f, 1)];

    private static readonly (string Name, Material Body, Material Bands, uint Gem)[] Kinds =
    [
        ("wooden", Paint.Planks(0xB8733C), Paint.Lacquer(0x8A93A6), 0xFFC93C),
        ("silver", Paint.Lacquer(0xAFC0D4), Paint.Lacquer(0x5E7FB4), 0x58D0FF),
        ("gold", Paint.Lacquer(0xFFBC24), Paint.Lacquer(0xD0422E), 0x5CE06A),
        ("diamond", Paint.Lacquer(0x5CD8F2), Paint.Lacquer(0x7A4AD8), 0xFFFFFF),
    ];

    public IEnumerable<IStudioWork> Works =>
        from kind in Kinds
        from lid in Lids.Index()
        select new SolidPicture(Category.Interface, $"chest-{kind.Name}-{lid.Index}", new Vector3(0.43f, 0.65f, 0) * Size,
            () => [Treasures.OpenChest(kind.Body, kind.Bands, kind.Gem, lid.Item.Open, lid.Item.Full).Scaled(Size, Vector3.Zero)])
        { PixelsPerUnit = 1 };
}
