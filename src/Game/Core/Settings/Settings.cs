using Harborside.Game.Backend;
using Harborside.Game.Persistence;
using Harborside.Game.UI;
using Harborside.Game.UsageAnalytics;

namespace Harborside.Game.Core;

/// <summary>
/// The player's settings for this device. They stay when a new game begins. The properties only store a value; the methods also raise
/// <see cref="SettingChangedEvent"/>.
/// </summary>
public sealed class Settings : IStorable
{
    private readonly string _authenticationKey = $"SocialAuthenticationAllowed{ChosenServer.Current.NameSuffix}";
    private readonly StorageDictionary _storage;
    private bool _isAuthenticationChosen;

    public Settings(StorageDictionary storage)
    {
        _storage = storage;
        MusicEnabled = storage.Get("MusicEnabled", true);
        SoundEffectsEnabled = storage.Get("SoundEffectsEnabled", true);
        NotificationsEnabled = storage.Get("NotificationsEnabled", true);

        // If the game has its own backend, the player doesn't have to agree to signing in.
        SocialAuthenticationAllowed = storage.Get(_authenticationKey, ServerAddresses.Current.HasOwnBackend);

        // Comes second, because the line above counts as a choice.
        _isAuthenticationChosen = storage.Contains(_authenticationKey);
        FallbackAudioPlayerSettings.MusicEnabledPref = MusicEnabled;
        FallbackAudioPlayerSettings.SfxEnabledPref = SoundEffectsEnabled;
        var culture = LoadCulture(storage);
        CultureIdentifier = culture.Identifier;
        SwitchLanguage(culture, logAnalytics: false);
    }

    public event Action<SettingType>? SettingChangedEvent;

    public bool MusicEnabled { get; set; }

    public bool SoundEffectsEnabled { get; set; }

    public bool NotificationsEnabled { get; set; }

    /// <summary>Whether the game may sign the player in to the current server.</summary>
    public bool SocialAuthenticationAllowed
    {
        get;
        set => (field, _isAuthenticationChosen) = (value, true);
    }

    public string CultureIdentifier { get; set; }

    /// <summary>The language that is used until the player chooses another one.</summary>
    public static string DefaultLanguage => Localization.CachedDefaultCulture.Identifier;

    public void ToggleMusic(bool isOn)
    {
        if (isOn == MusicEnabled)
            return;
        MusicEnabled = isOn;
        FallbackAudioPlayerSettings.MusicEnabledPref = isOn;
        FireSettingChangedEvent(SettingType.Music);
        Analytics.SettingsMusicChanged(isOn);
    }

    public void ToggleSoundEffects(bool isOn)
    {
        if (isOn == SoundEffectsEnabled)
            return;
        SoundEffectsEnabled = isOn;
        FallbackAudioPlayerSettings.SfxEnabledPref = isOn;
        FireSettingChangedEvent(SettingType.SoundEffects);
        Analytics.SettingsSFXChanged(isOn);
    }

    public void ToggleNotifications(bool isOn)
    {
        if (isOn == NotificationsEnabled)
            return;
        NotificationsEnabled = isOn;
        FireSettingChangedEvent(SettingType.Notifications);
        Analytics.SettingsNotificationsChanged(isOn);
    }

    public void ToggleSocialAuthenticationAllowed(bool isOn)
    {
        if (isOn == SocialAuthenticationAllowed)
            return;
        SocialAuthenticationAllowed = isOn;
        Analytics.SocialAuthenticationChanged(isOn);
        FireSettingChangedEvent(SettingType.SocialAuthentication);
    }

    public void SwitchLanguage(Culture culture, bool logAnalytics)
    {
        if (culture == Localization.CurrentCulture || !Localization.ContainsCulture(culture))
            return;
        Localization.CurrentCulture = culture;
        CultureIdentifier = culture.Identifier;
        FireSettingChangedEvent(SettingType.Language);
        if (logAnalytics)
            Analytics.SettingsLanguageChanged(culture.Identifier);
    }

    /// <summary>Does nothing if there is no such language.</summary>
    public void SwitchLanguage(string identifier, bool logAnalytics)
    {
        if (FindCulture(identifier) is { } culture)
            SwitchLanguage(culture, logAnalytics);
    }

    public void FireSettingChangedEvent(SettingType type) => SettingChangedEvent?.Invoke(type);

    public StorageDictionary Serialize()
    {
        _storage.Set("MusicEnabled", MusicEnabled);
        _storage.Set("SoundEffectsEnabled", SoundEffectsEnabled);
        _storage.Set("NotificationsEnabled", NotificationsEnabled);
        _storage.Set("CultureIdentifier", CultureIdentifier);
        if (_isAuthenticationChosen)
            _storage.Set(_authenticationKey, SocialAuthenticationAllowed);
        return _storage;
    }

    private static Culture? FindCulture(string identifier) => Localization.AvailableCultures.First(culture => culture.Identifier == identifier);

    private static Culture LoadCulture(StorageDictionary storage)
    {
        var identifier = storage.Get("CultureIdentifier", DefaultLanguage);
        if (FindCulture(identifier) is { CanBeShown: true } culture)
            return culture;
        Log.Error($"Deserialized invalid CultureIdentifier: {identifier}. The identifier '{DefaultLanguage}' will be used instead.");
        return Localization.CachedDefaultCulture;
    }
}
