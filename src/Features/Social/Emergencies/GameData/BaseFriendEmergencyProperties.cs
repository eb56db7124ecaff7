using Harborside.Game.Persistence;

namespace Harborside.Game.Social;

/// <summary>Game data that all kinds of emergencies have.</summary>
public abstract class BaseFriendEmergencyProperties(IPropertyDictionary group)
{
    /// <summary>Key in the save.</summary>
    [BalanceProperty("identifier", RequiredKey = false)]
    public string Identifier { get; } = group.GetOptionalProperty("identifier", group.BaseKey);

    [BalanceProperty("isEnabled")]
    public bool IsEnabled { get; } = group.GetProperty<bool>("isEnabled");

    [BalanceProperty("defaultWeight")]
    public int DefaultWeight { get; } = group.GetProperty<int>("defaultWeight");

    [BalanceProperty("unlockLevel")]
    public int UnlockLevel { get; } = group.GetProperty<int>("unlockLevel");

    /// <summary>How long an emergency waits for its intro dialog.</summary>
    [BalanceProperty("preStartDurationSeconds")]
    public float PreStartDurationSeconds { get; } = group.GetProperty<float>("preStartDurationSeconds");

    /// <summary>The gift that player and friend both receive after a success.</summary>
    [BalanceProperty("successGift")]
    public FriendGiftType SuccessFriendGiftType { get; } = group.GetProperty<FriendGiftType>("successGift");

    /// <summary>The gift that belongs to a failure. It is never sent; only its daily limit is checked.</summary>
    [BalanceProperty("partialGift")]
    public FriendGiftType PartialFriendGiftType { get; } = group.GetProperty<FriendGiftType>("partialGift");

    public abstract FriendEmergencyType EventType { get; }

    public abstract BaseFriendEmergencyFactory CreateFactory(StorageDictionary storage, Game game);
}

/// <summary>Game data of an emergency with a time limit.</summary>
public abstract class TimedFriendEmergencyProperties(IPropertyDictionary group) : BaseFriendEmergencyProperties(group)
{
    [BalanceProperty("eventPlayDurationSeconds")]
    public float EventPlayDurationSeconds { get; } = group.GetProperty<float>("eventPlayDurationSeconds");
}
