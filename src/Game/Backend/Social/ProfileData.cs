using Harborside.Protocol;

namespace Harborside.Game.Backend;

/// <summary>The profile of another player, or an empty one. <see cref="StringDictionary"/> reads its values.</summary>
public sealed class ProfileData(TavrinGameProfile? profile = null) : IStringDictionaryReader
{
    public string UserId => profile?.UserId ?? "";

    public string DisplayName => profile?.DisplayName ?? "";

    public int PlayerLevel => profile?.PlayerLevel ?? 0;

    /// <summary>Whether the profile is loaded.</summary>
    public bool IsValid => UserId.Length > 0;

    public bool TryGetString(string key, out string text)
    {
        text = "";
        return profile?.TryGetString(key, out text) ?? false;
    }
}
