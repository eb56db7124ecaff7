using Harborside.Game.UI;

namespace Harborside.Game.Core;

/// <summary>Uses the settings in the player's save.</summary>
public sealed class SettingsAudioPlayerSettings : AudioPlayerSettings
{
    private readonly Settings _settings;

    public SettingsAudioPlayerSettings(Settings settings)
    {
        _settings = settings;
        settings.SettingChangedEvent += OnSettingChanged;
    }

    public override bool MusicEnabled => _settings.MusicEnabled;

    public override bool SfxEnabled => _settings.SoundEffectsEnabled;

    public override void Release() => _settings.SettingChangedEvent -= OnSettingChanged;

    private void OnSettingChanged(SettingType type)
    {
        if (type is SettingType.Music or SettingType.SoundEffects)
            FireSettingsChangedEvent();
    }
}
