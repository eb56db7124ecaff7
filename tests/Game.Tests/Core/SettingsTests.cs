using Harborside.Game.Core;
using Harborside.Game.Persistence;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.Core;

public sealed class SettingsTests : IDisposable
{
    private readonly TestTime _time = new();
    private readonly AnalyticsCapture _analytics = new();

    public void Dispose()
    {
        _analytics.Dispose();
        _time.Dispose();
    }

    [Fact]
    public void Events_are_raised_only_if_a_setting_changes()
    {
        var changes = new List<SettingType>();
        var settings = new Settings(new StorageDictionary());
        settings.SettingChangedEvent += changes.Add;
        foreach (var isOn in new[] { true, false, false })
        {
            settings.ToggleMusic(isOn);
            settings.ToggleSoundEffects(isOn);
            settings.ToggleNotifications(isOn);
            settings.ToggleSocialAuthenticationAllowed(!isOn);
        }
        Assert.Equal([SettingType.Music, SettingType.SoundEffects, SettingType.Notifications, SettingType.SocialAuthentication], changes);
        Assert.Equal(
            [
                "settings_music_changed enabled=false", "settings_sfx_changed enabled=false",
                "settings_notifications_changed enabled=false",
                "social_authentication enabled=true",
            ],
            _analytics.Take());

        var reloaded = new Settings(settings.Serialize());
        Assert.Equal(
            (false, false, false, true),
            (reloaded.MusicEnabled, reloaded.SoundEffectsEnabled, reloaded.NotificationsEnabled, reloaded.SocialAuthenticationAllowed));
    }

    [Fact]
    public void Last_sound_settings_apply_before_a_save_is_loaded()
    {
        Assert.True(new FallbackAudioPlayerSettings().MusicEnabled);
        new Settings(new StorageDictionary()).ToggleMusic(false);
        _time.Restart(TimeSpan.FromMinutes(1));
        Assert.False(new FallbackAudioPlayerSettings().MusicEnabled);
        Assert.True(new FallbackAudioPlayerSettings().SfxEnabled);
    }

    [Fact]
    public void Unknown_language_in_a_save_is_replaced_by_that_of_the_device()
    {
        using var log = new LogCapture();
        var storage = new StorageDictionary();
        storage.Set("CultureIdentifier", "Elvish");
        var saved = new Settings(storage).Serialize();
        Assert.Equal(
            "Deserialized invalid CultureIdentifier: Elvish. The identifier 'English' will be used instead.", Assert.Single(log.Take()));
        Assert.Equal("English", saved.Get("CultureIdentifier", ""));
    }
}
