using Harborside.Game.Persistence;

namespace Harborside.Game.Social;

/// <summary>Makes a kind of emergency known: nothing else is needed.</summary>
public interface IFriendEmergencyProperties
{
    /// <summary>The type of its groups in the game data.</summary>
    static abstract string PropertyType { get; }

    static abstract BaseFriendEmergencyProperties Create(IPropertyDictionary group);
}

/// <summary>What the game data says about any kind of emergency.</summary>
public abstract class BaseFriendEmergencyProperties(IPropertyDictionary group)
{
    /// <summary>Its name in the save.</summary>
    public string Identifier { get; } = group.GetOptionalProperty("identifier", group.BaseKey);

    public bool IsEnabled { get; } = group.GetProperty<bool>("isEnabled");

    public int DefaultWeight { get; } = group.GetProperty<int>("defaultWeight");

    public int UnlockLevel { get; } = group.GetProperty<int>("unlockLevel");

    /// <summary>What both get for a success, if they are friends.</summary>
    public FriendGiftType SuccessFriendGiftType { get; } = group.GetProperty<FriendGiftType>("successGift");

    /// <summary>What the player is told that he could have shared.</summary>
    public FriendGiftType PartialFriendGiftType { get; } = group.GetProperty<FriendGiftType>("partialGift");

    public abstract FriendEmergencyType EventType { get; }

    public abstract BaseFriendEmergencyFactory CreateFactory(StorageDictionary storage, Core.Game game);
}

/// <summary>An emergency that lasts so long, whatever the player does.</summary>
public abstract class TimedFriendEmergencyProperties(IPropertyDictionary group) : BaseFriendEmergencyProperties(group)
{
    public float EventPlayDurationSeconds { get; } = group.GetProperty<float>("eventPlayDurationSeconds");
}
