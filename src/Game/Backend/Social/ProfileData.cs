using Harborside.Protocol;

namespace Harborside.Game.Backend;

/// <summary>The profile of another player, or an empty one. <see cref="StringDictionary"/> reads its values.</summary>
public sealed class ProfileData(TavrinGameProfile? profile = null) : IStringDictionaryReader
{
    public string UserId => profile?.UserId ?? "";

    public string DisplayName => profile?.DisplayName ?? "";

    public int PlayerLevel => profile?.PlayerLevel ?? 0;

    /// <summary>Whether there is no profile yet.</summary>
    public bool IsEmpty => UserId.Length == 0;

    /// <summary>Whether features have added values to the profile. Empty profiles and that of the dummy friend have none.</summary>
    public bool IsValid => profile?.CustomProfileData.Count > 0;

    public bool TryGetString(string key, out string text)
    {
        text = "";
        return profile?.TryGetString(key, out text) ?? false;
    }
}
