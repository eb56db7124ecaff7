using Harborside.Protocol;

namespace Harborside.Game.Backend;

internal static class LinkTavrinErrorPopupConverter
{
    /// <summary>Returns the key of the text that explains to the player why linking has failed.</summary>
    public static string ToUserErrorMessage(TavrinAPIResponseCode code) => code switch
    {
        TavrinAPIResponseCode.LinkCodeInvalidOrExpired => "link_invalid_or_expired",
        TavrinAPIResponseCode.LinkingSameAccountBlocked => "link_same_account",
        _ => "social_code_error",
    };
}
