namespace Harborside.Game.Backend;

/// <summary>Reads data from the profiles of other players.</summary>
public interface IProfileDataRequester
{
    /// <summary>Adds the keys to load with each profile.</summary>
    void AddRequestedProfileDataKeys(List<string> keys);
}

/// <summary>Adds data to the player's own profile, which other players can see.</summary>
public interface IProfileDataProvider : IProfileDataRequester
{
    event Action? ProfileDataChangedEvent;

    void AddDataToProfileData(StringDictionaryBuilder profileData);
}
