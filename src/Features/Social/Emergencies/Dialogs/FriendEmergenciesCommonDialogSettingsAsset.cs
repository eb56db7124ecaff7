using Harborside.Game.CityLife;
using Harborside.Game.Tutorial;
using Harborside.Game.UI;

namespace Harborside.Game.Social;

/// <summary>What a character says before or after an emergency.</summary>
/// <param name="CinematicHUDType">The style of the cinematic bars during the dialog.</param>
/// <param name="Character">The speaker, or null for the friend.</param>
/// <param name="ButtonText">The text key of the answer.</param>
/// <param name="BodyTexts">Text keys, of which one is chosen at random. {0} is the friend's name.</param>
public record FriendEmergenciesCommonDialogSettingsAsset(
    CinematicHUDType CinematicHUDType, DialogCharacterSettingsAsset? Character, string ButtonText, params IReadOnlyList<string> BodyTexts)
{
    /// <summary>Darkens the island, and shows the title of the emergency in the cinematic bars.</summary>
    public CinematicHUDRequest CinematicHUDRequest => new(CinematicHUDType)
    {
        TitleText = Localization.Key(CinematicHUDType switch
        {
            CinematicHUDType.CatchingCrooks => "catch_the_crooks",
            CinematicHUDType.TrafficTurmoil => "traffic_turmoil_title",
            _ => "burning_buildings_title",
        }),
        ShowModalBackground = true,
    };
}

/// <summary>Explains an emergency. Follows the dialog that says what has happened.</summary>
public sealed record FriendEmergenciesTutorialDialogSettingsAsset(CinematicHUDType CinematicHUDType, DialogCharacterSettingsAsset? Character, string BodyText)
    : FriendEmergenciesCommonDialogSettingsAsset(CinematicHUDType, Character, "friend_emergency_start", BodyText)
{
    /// <summary>Icons that explain the task in pictures.</summary>
    public required IReadOnlyList<string> Icons { get; init; }
}

/// <summary>The dialog after an emergency.</summary>
/// <param name="BannerText">The text key of the result.</param>
public sealed record FriendEmergenciesOutroDialogSettingsAsset(
    CinematicHUDType CinematicHUDType, DialogCharacterSettingsAsset? Character, string BannerText, params IReadOnlyList<string> BodyTexts)
    : FriendEmergenciesCommonDialogSettingsAsset(CinematicHUDType, Character, "continue_message_simple", BodyTexts)
{
    /// <summary>Replaces this dialog if the player has achieved only a part.</summary>
    public FriendEmergenciesOutroDialogSettingsAsset? Partial { get; init; }
}
