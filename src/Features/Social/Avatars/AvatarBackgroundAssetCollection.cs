using Harborside.Game.UI;

namespace Harborside.Game.Social;

/// <summary>The island behind a face.</summary>
/// <param name="Landmark">The name of its picture; empty if there is none.</param>
/// <param name="Light">The colour of the sky at the top.</param>
/// <param name="Deep">The colour of the sky at the bottom.</param>
public sealed record AvatarBackgroundSettings(string Landmark, Colour Light, Colour Deep, Colour Land);

public sealed class AvatarBackgroundAssetCollection : AssetCollection<AvatarBackgroundAssetCollection, AvatarBackgroundType, AvatarBackgroundSettings>
{
    /// <summary>The background of the placeholder.</summary>
    public static readonly AvatarBackgroundSettings Unknown = new("", Colour.Hex(0xD3DFEE), Colour.Hex(0x8CA2C0), Colour.Hex(0xB4C4DA));

    // By AvatarBackgroundType.
    private static readonly AvatarBackgroundSettings[] Backgrounds =
    [
        new("lighthouse", Colour.Hex(0xB4F0FF), Colour.Hex(0x2F9BE6), Colour.Hex(0x8FD64A)),
        new("flagship", Colour.Hex(0xFFE0A8), Colour.Hex(0xFF7F6A), Colour.Hex(0xFFDDA0)),
        new("greatNoon", Colour.Hex(0xF0D4FF), Colour.Hex(0x9560DC), Colour.Hex(0xF6D9B4)),
        new("greatKettle", Colour.Hex(0xFFE08A), Colour.Hex(0xE9782A), Colour.Hex(0x8A7488)),
        new("unfinishedJumper", Colour.Hex(0xA4D4FF), Colour.Hex(0x3A5CB4), Colour.Hex(0xF2F8FF)),
    ];

    protected override AvatarBackgroundSettings FindAsset(AvatarBackgroundType type) => Backgrounds.ElementAtOrDefault((int)type) ?? Backgrounds[0];
}
