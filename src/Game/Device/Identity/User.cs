using Harborside.Game.Persistence;
using Harborside.Game.UI;

namespace Harborside.Game.Device;

/// <summary>Who plays on this device, and for how long.</summary>
public sealed class User(StorageDictionary storage, SecretStore secrets) : IStorable
{
    private const string UserKeyKey = "UserKey", FriendCodeKey = "FriendCode";

    private double _earlierSecondsPlayed = storage.Get("SecondsPlayed", 0.0);
    private DateTime _playingSince = AntiCheatDateTime.UtcNow;

    /// <summary>What the game's servers call the player; -1 until they have answered.</summary>
    public long UserId { get; private set; } = storage.Get("UserId", -1L);

    /// <summary>With it the game proves to its servers who plays.</summary>
    public string UserKey => secrets.Get(UserKeyKey);

    /// <summary>What friends type to find the player; empty until he has an account.</summary>
    public string FriendCode { get; set; } = storage.Get(FriendCodeKey, "");

    public bool IsPayingUser { get; } = storage.Get("IsPayingUser", false);

    /// <summary>Whether the time played is complete: older versions of the game didn't count it.</summary>
    public bool TrackingPlaytimeFromFirstOpen { get; } = storage.Get("TrackedPlaytimeFromTheStart", !storage.Contains("InstallId"));

    public string InstallId { get; } = storage.Get("InstallId", $"{Guid.NewGuid()}");

    /// <summary>Until the player leaves for the first time.</summary>
    public bool IsFirstAppOpen { get; private set; } = !storage.Contains("FirstAppOpen");

    public DateTime FirstAppOpenDate { get; } = storage.GetPastDateTime("FirstAppOpen", AntiCheatDateTime.UtcNow);

    /// <summary>By what others know the player, as a line: there is only one code that he could give away.</summary>
    public static ILocalizedString GetSupportId(User? user) => user is { FriendCode: not "" }
        ? Localization.Format(Localization.Key("your_support_id"), Localization.Literal(user.FriendCode))
        : Localization.EmptyLocalizedString;

    public void SetHaldenServerIds(long userId, string userKey)
    {
        UserId = userId;
        secrets.Set((UserKeyKey, userKey));
    }

    /// <summary>Without the time in which the game was closed or paused.</summary>
    public double GetTotalSecondsPlayed() => _earlierSecondsPlayed + (AntiCheatDateTime.UtcNow - _playingSince).TotalSeconds;

    public void ApplicationPaused(bool isPaused)
    {
        if (isPaused)
        {
            _earlierSecondsPlayed = GetTotalSecondsPlayed();
            IsFirstAppOpen = false;
        }
        _playingSince = AntiCheatDateTime.UtcNow;
    }

    public StorageDictionary Serialize()
    {
        storage.Set("UserId", UserId);
        storage.Set(FriendCodeKey, FriendCode);
        storage.Set("IsPayingUser", IsPayingUser);
        storage.Set("InstallId", InstallId);
        storage.SetDateTime("FirstAppOpen", FirstAppOpenDate);
        storage.Set("SecondsPlayed", GetTotalSecondsPlayed());
        storage.Set("TrackedPlaytimeFromTheStart", TrackingPlaytimeFromFirstOpen);
        return storage;
    }
}
