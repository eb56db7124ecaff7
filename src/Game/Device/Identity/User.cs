using System.Globalization;
using Harborside.Game.Persistence;
using Harborside.Game.UI;

namespace Harborside.Game.Device;

/// <summary>The player's IDs on this device, and the time played.</summary>
public sealed class User(StorageDictionary storage, SecretStore secrets) : IStorable
{
    private const string UserKeyKey = "UserKey";

    internal static string UserIdKey => $"UserId{ChosenServer.Current.NameSuffix}";

    internal static string FriendCodeKey => $"FriendCode{ChosenServer.Current.NameSuffix}";

    // Relative to the clock of the frames, because dates jump when the computer corrects its clock.
    private readonly double _earlierSecondsPlayed = storage.Get("SecondsPlayed", 0.0) - Application.Current.Clock.Time;

    public event Action? FriendCodeChangedEvent;

    /// <summary>The player's ID on the older game service; -1 until the service has responded.</summary>
    public long UserId { get; private set; } = storage.Get(UserIdKey, -1L);

    /// <summary>The secret with which the game identifies the player to the older game service.</summary>
    public string UserKey => secrets.Get(UserKeyKey);

    /// <summary>The code with which friends find the player; empty until the player has an account.</summary>
    public string FriendCode
    {
        get;
        set
        {
            ExceptionReporter.SetFriendCode(value);
            if (field == value)
                return;
            field = value;
            FriendCodeChangedEvent?.Invoke();
        }
    } = storage.Get(FriendCodeKey, "");

    /// <summary>Whether the player has ever taken a product for which they had to wait. A/B tests distinguish these players.</summary>
    public bool IsPayingUser { get; private set; } = storage.Get("IsPayingUser", false);

    /// <summary>Whether the time played is complete. Older versions of the game didn't count it.</summary>
    public bool TrackingPlaytimeFromFirstOpen { get; } = storage.Get("TrackedPlaytimeFromTheStart", !storage.Contains("InstallId"));

    public string InstallId { get; } = storage.Get("InstallId", $"{Guid.NewGuid()}");

    /// <summary>True until the player leaves the game for the first time.</summary>
    public bool IsFirstAppOpen { get; private set; } = !storage.Contains("FirstAppOpen");

    public DateTime FirstAppOpenDate { get; } = storage.GetPastDateTime("FirstAppOpen", AntiCheatDateTime.UtcNow);

    /// <summary>
    /// The code that the player can give to the support team. This is the friend code, because players know no other. Empty if there is none.
    /// </summary>
    /// <param name="user">Null if no save has been loaded. Then, or if the save has no code yet, this is the last one that the player had.</param>
    public static string GetSupportCode(User? user) => user is { FriendCode: not "" and var code } ? code : ExceptionReporter.FriendCode;

    /// <summary>A line with the code for the support team.</summary>
    public static ILocalizedString GetSupportId(User? user) => Localization.Format(
        Localization.Key("your_support_id"), GetSupportCode(user) is not "" and var code ? Localization.Literal(code) : LocalizationCache.Unknown);

    public void SetPayingUser() => IsPayingUser = true;

    public void SetHaldenServerIds(long userId, string userKey)
    {
        UserId = userId;
        ExceptionReporter.SetHaldenUserId(userId.ToString(CultureInfo.InvariantCulture));
        secrets.Set((UserKeyKey, userKey));
    }

    /// <summary>The time played, without the time in which the game was closed or paused.</summary>
    public double GetTotalSecondsPlayed() => _earlierSecondsPlayed + Application.Current.Clock.Time;

    public void ApplicationPaused(bool isPaused) => IsFirstAppOpen &= !isPaused;

    public StorageDictionary Serialize()
    {
        storage.Set(UserIdKey, UserId);
        storage.Set(FriendCodeKey, FriendCode);
        storage.Set("IsPayingUser", IsPayingUser);
        storage.Set("InstallId", InstallId);
        storage.SetDateTime("FirstAppOpen", FirstAppOpenDate);
        storage.Set("SecondsPlayed", GetTotalSecondsPlayed());
        storage.Set("TrackedPlaytimeFromTheStart", TrackingPlaytimeFromFirstOpen);
        return storage;
    }
}
