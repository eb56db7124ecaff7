namespace Harborside.Game.LiveOps;

/// <summary>Pictures of a present that replaces the doors of one colour.</summary>
/// <param name="Present">The closed present.</param>
/// <param name="Top">The lid, which flies off when the present is opened.</param>
/// <param name="Bottom">The present without its lid.</param>
public sealed record AdventCalendarEventPresentAssets(Sprite Present, Sprite Top, Sprite Bottom)
{
    public static AdventCalendarEventPresentAssets? Find(EventAssetReader reader, string colour) =>
        reader.OptionalImage($"{colour}Present") is { } present
        && reader.OptionalImage($"{colour}Present_Top") is { } top
        && reader.OptionalImage($"{colour}Present_Bottom") is { } bottom
            ? new AdventCalendarEventPresentAssets(present, top, bottom)
            : null;
}
