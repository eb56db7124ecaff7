using Harborside.Game.Backend;

namespace Harborside.Game.Social;

/// <summary>Reads something in the profiles of other players.</summary>
public interface IProfileDataRequester
{
    void AddRequestedProfileDataKeys(List<string> keys);
}

/// <summary>Tells something about the player in his profile.</summary>
public interface IProfileDataProvider : IProfileDataRequester
{
    event Action? ProfileDataChangedEvent;

    void AddDataToProfileData(StringDictionaryBuilder profileData);
}
