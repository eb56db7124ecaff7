namespace Harborside.Game.Core;

public enum FPSLimitRequestSource
{
    BuildingBuilder = 0,
    CameraOperator = 1,
    BasePopup = 2,
    BuildingPackPopup = 3,
    BuildingWarehousePopup = 4,
    LanguageSelectPopup = 5,
    LevelUpPopup = 6,
    QuestPopup = 7,
    ReceiveRewardPopup = 8,
    OtherGamesPopup = 9,
    ShopPopup = 10,
    LeaderboardPopup = 11,
    TreasureChestPopup = 12,
    AdventCalendarClaimRewardPopup = 13,
    WheelOfFortunePopup = 14,
    FriendEmergency = 15,
    VideoPopup = 16,
}

/// <summary>Sets a low frame rate, except while something on the screen needs smooth movement.</summary>
public static class FPSLimiter
{
    private const int LimitedFPS = 30;
    private const int UnlimitedFPS = 60;

    private static HashSet<FPSLimitRequestSource> Requesters => Application.Current.GetSingleton<HashSet<FPSLimitRequestSource>>();

    /// <summary>
    /// Applies the frame rate for the current requests. It is also high while scenes change, because loading then takes less time.
    /// </summary>
    public static void Initialize() =>
        Application.Current.TargetFrameRate = Requesters.Count > 0 || Loader.IsLoading ? UnlimitedFPS : LimitedFPS;

    public static void PushUnlimitedFPSRequest(FPSLimitRequestSource source)
    {
        Requesters.Add(source);
        Initialize();
    }

    public static void PopUnlimitedFPSRequest(FPSLimitRequestSource source)
    {
        Requesters.Remove(source);
        Initialize();
    }
}
