namespace Harborside.Game.Backend;

/// <summary>Adds data to the player's own profile, which other players can see.</summary>
public interface IProfileDataProvider
{
    event Action? ProfileDataChangedEvent;

    void AddDataToProfileData(StringDictionaryBuilder profileData);

    /// <summary>Adds the keys to load with each profile of another player.</summary>
    void AddRequestedProfileDataKeys(List<string> keys);
}
