using Harborside.Game.Tutorial;
using static Harborside.Game.CityLife.CinematicHUDType;

namespace Harborside.Game.Social;

/// <summary>The contents of the dialogs before and after emergencies.</summary>
internal static class FriendEmergenciesDialogSettings
{
    private const string OnMyWay = "friend_emergency_on_my_way";

    private static readonly DialogCharacterSettingsAsset
        Constable = new("pause-friendly", "character_pause"), Thief = new("nick-sly", "walker_minutethief");

    private static readonly Dictionary<FriendEmergenciesDialogType, FriendEmergenciesCommonDialogSettingsAsset> Assets = new()
    {
        [FriendEmergenciesDialogType.CatchingCrooksIntro] =
            new(CatchingCrooks, Constable, OnMyWay, "catching_crooks_intro", "catching_crooks_intro_ten", "catching_crooks_intro_ladder"),
        [FriendEmergenciesDialogType.CatchingCrooksTutorial] = new FriendEmergenciesTutorialDialogSettingsAsset(
            CatchingCrooks, Constable, "catching_crooks_tutorial")
        { Icons = ["robbedClock", "minuteHand", "postcard"] },
        [FriendEmergenciesDialogType.CatchingCrooksSuccess] = new FriendEmergenciesOutroDialogSettingsAsset(
            CatchingCrooks, Constable, "catching_crooks_success", "catching_crooks_success_text", "catching_crooks_success_wave")
        {
            Partial = new(CatchingCrooks, Thief, "catching_crooks_partial", "catching_crooks_partial_text"),
        },
        [FriendEmergenciesDialogType.CatchingCrooksFail] =
            new FriendEmergenciesOutroDialogSettingsAsset(CatchingCrooks, Thief, "catching_crooks_fail", "catching_crooks_fail_text"),

        [FriendEmergenciesDialogType.TrafficTurmoilIntro] =
            new(TrafficTurmoil, Constable, OnMyWay, "traffic_turmoil_intro", "traffic_turmoil_intro_signs", "traffic_turmoil_intro_duck"),
        [FriendEmergenciesDialogType.TrafficTurmoilTutorial] = new FriendEmergenciesTutorialDialogSettingsAsset(
            TrafficTurmoil, Constable, "traffic_turmoil_tutorial")
        { Icons = ["trafficLight", "glass", "postcard"] },
        [FriendEmergenciesDialogType.TrafficTurmoilSuccess] = new FriendEmergenciesOutroDialogSettingsAsset(
            TrafficTurmoil, Character: null, "traffic_turmoil_success", "traffic_turmoil_success_text", "traffic_turmoil_success_soup")
        {
            Partial = new(TrafficTurmoil, Character: null, "traffic_turmoil_partial", "traffic_turmoil_partial_text"),
        },
        [FriendEmergenciesDialogType.TrafficTurmoilFail] =
            new FriendEmergenciesOutroDialogSettingsAsset(TrafficTurmoil, Character: null, "traffic_turmoil_fail", "traffic_turmoil_fail_text"),

        [FriendEmergenciesDialogType.BurningBuildingsIntro] = new(
            BurningBuilding, Character: null, OnMyWay, "burning_buildings_intro", "burning_buildings_intro_walk", "burning_buildings_intro_soup"),
        [FriendEmergenciesDialogType.BurningBuildingsTutorial] = new FriendEmergenciesTutorialDialogSettingsAsset(
            BurningBuilding, Character: null, "burning_buildings_tutorial")
        { Icons = ["flame", "bucket", "postcard"] },
        [FriendEmergenciesDialogType.BurningBuildingsSuccess] = new FriendEmergenciesOutroDialogSettingsAsset(
            BurningBuilding, Character: null, "burning_buildings_success",
            "burning_buildings_success_text", "burning_buildings_success_toast", "burning_buildings_success_ducks")
        {
            Partial = new(BurningBuilding, Character: null, "burning_buildings_partial", "burning_buildings_partial_text"),
        },
        [FriendEmergenciesDialogType.BurningBuildingsFail] =
            new FriendEmergenciesOutroDialogSettingsAsset(BurningBuilding, Character: null, "burning_buildings_fail", "burning_buildings_fail_text"),
    };

    /// <summary>Returns the contents of a dialog, or null if there are none of this class.</summary>
    public static T? GetSettingsAsset<T>(FriendEmergenciesDialogType dialogType)
        where T : FriendEmergenciesCommonDialogSettingsAsset => Assets.GetValueOrDefault(dialogType) as T;
}
