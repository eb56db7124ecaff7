using System.Numerics;

namespace Harborside.Studio;

/// <summary>Animations of the treasure chests that players open: the lid opens, and in the last frame it goes slightly too far.</summary>
public sealed class TreasureChests : ICatalogue
{
    // The size that it has on the screen in a window with a height of 1080 pixels.
    private const float Size = 2.7f;

    // The contents rise with the lid, but stay below it.
    private static readonly (float Open, float Full)[] Lids =
        [(0, 0), (0.16f, 0.35f), (0.5f, 0.7f), (0.95f, 0.9f), (1.45f, 1), (1.9f, 1), (2.08f, 1)];

    private static readonly (string Name, ChestLook Look)[] Kinds =
        [("wooden", ChestLook.Wooden), ("silver", ChestLook.Silver), ("gold", ChestLook.Gold), ("diamond", ChestLook.Diamond)];

    public IEnumerable<IStudioWork> Works =>
        from kind in Kinds
        from lid in Lids.Index()
        select new SolidPicture(Category.Interface, $"chest-{kind.Name}-{lid.Index}", new Vector3(0.43f, 0.65f, 0) * Size,
            () => [SeaChests.Create(kind.Look, lid.Item.Open, lid.Item.Full).Scaled(Size, Vector3.Zero)])
        { PixelsPerUnit = 1 };
}
