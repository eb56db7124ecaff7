namespace Harborside.Game.LiveOps;

/// <summary>A present that a year's pack has in place of a door.</summary>
/// <param name="Present">As it stands in the wall.</param>
/// <param name="Top">Its lid, which flies off.</param>
/// <param name="Bottom">The box below, with its lower edge on the ground.</param>
public sealed record AdventCalendarEventPresentAssets(Sprite Present, Sprite Top, Sprite Bottom)
{
    public static AdventCalendarEventPresentAssets? Find(EventAssetReader reader, string colour) =>
        reader.OptionalImage($"{colour}Present") is { } present
        && reader.OptionalImage($"{colour}Present_Top") is { } top
        && reader.OptionalImage($"{colour}Present_Bottom") is { } bottom
            ? new AdventCalendarEventPresentAssets(present, top, bottom)
            : null;
}
