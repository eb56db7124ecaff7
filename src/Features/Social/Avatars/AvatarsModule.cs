using Harborside.Game.Backend;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Protocol;

namespace Harborside.Game.Social;

/// <summary>The player's avatar: the portraits and backgrounds to choose from, and the chosen ones, which other players see.</summary>
public sealed class AvatarsModule : IStorable, IProfileDataProvider
{
    public const string PortraitProfileKey = "AvatarPortrait", BackgroundProfileKey = "AvatarBackground";

    private const string PortraitsKey = "Portraits", BackgroundsKey = "Backgrounds";
    private const string ActivePortraitKey = "ActiveAvatarPortrait", ActiveBackgroundKey = "ActiveAvatarBackground";

    private readonly StorageDictionary _storage;
    private bool _hasChanged;

    public AvatarsModule(StorageDictionary storage, AvatarsProperties properties, Balance balance)
    {
        _storage = storage;
        var (portraits, backgrounds) = (storage.GetStorageDict(PortraitsKey), storage.GetStorageDict(BackgroundsKey));
        Portraits = [.. properties.Portraits.Select(data => new AvatarPortrait(portraits.GetStorageDict(data.Identifier), data, balance, Select))];
        Backgrounds =
            [.. properties.Backgrounds.Select(data => new AvatarBackground(backgrounds.GetStorageDict(data.Identifier), data, balance, Select))];

        ActiveAvatarPortrait = FindActive(Portraits, ActivePortraitKey);
        ActiveAvatarBackground = FindActive(Backgrounds, ActiveBackgroundKey);
    }

    public event Action? AvatarElementChangedEvent;

    public event Action? ProfileDataChangedEvent;

    public IReadOnlyList<AvatarPortrait> Portraits { get; }

    public IReadOnlyList<AvatarBackground> Backgrounds { get; }

    public AvatarPortrait ActiveAvatarPortrait { get; private set; }

    public AvatarBackground ActiveAvatarBackground { get; private set; }

    /// <summary>Sends the selected avatar to the server, if it has changed.</summary>
    public void SyncWithServer()
    {
        if (!_hasChanged)
            return;
        _hasChanged = false;
        ProfileDataChangedEvent?.Invoke();
    }

    public void AddDataToProfileData(StringDictionaryBuilder profileData) => profileData
        .SetEnum(PortraitProfileKey, ActiveAvatarPortrait.PortraitType)
        .SetEnum(BackgroundProfileKey, ActiveAvatarBackground.BackgroundType);

    public void AddRequestedProfileDataKeys(List<string> keys) => keys.AddRange([PortraitProfileKey, BackgroundProfileKey]);

    public StorageDictionary Serialize()
    {
        _storage.Set(PortraitsKey, SerializeAll(Portraits));
        _storage.Set(BackgroundsKey, SerializeAll(Backgrounds));
        _storage.Set(ActivePortraitKey, ActiveAvatarPortrait.Identifier);
        _storage.Set(ActiveBackgroundKey, ActiveAvatarBackground.Identifier);
        return _storage;
    }

    private void Select(AvatarPortrait portrait)
    {
        if (portrait == ActiveAvatarPortrait)
            return;
        ActiveAvatarPortrait = portrait;
        OnElementChanged();
    }

    private void Select(AvatarBackground background)
    {
        if (background == ActiveAvatarBackground)
            return;
        ActiveAvatarBackground = background;
        OnElementChanged();
    }

    private void OnElementChanged()
    {
        _hasChanged = true;
        AvatarElementChangedEvent?.Invoke();
    }

    // Creates a new node, so that elements which are no longer in the game data disappear from the save.
    private static StorageDictionary SerializeAll(IEnumerable<AvatarElement> elements)
    {
        var node = new StorageDictionary();
        foreach (var element in elements)
            node.Set(element.Identifier, element);
        return node;
    }

    // New players get the first free element.
    private T FindActive<T>(IReadOnlyList<T> elements, string key)
        where T : AvatarElement
    {
        var identifier = _storage.Get(key, "");
        return elements.First(element => element.IsUnlocked && element.Identifier == identifier)
            ?? elements.First(element => element.IsUnlocked)
            ?? elements[0];
    }
}
