namespace Harborside.Game.UI;

/// <summary>Tells the <see cref="AudioManager"/> whether music and sound effects are on.</summary>
public abstract class AudioPlayerSettings
{
    public event Action? SettingsChangedEvent;

    public abstract bool MusicEnabled { get; }

    public abstract bool SfxEnabled { get; }

    public virtual void Release()
    {
    }

    protected void FireSettingsChangedEvent() => SettingsChangedEvent?.Invoke();
}

/// <summary>Uses the last known settings, while no save is loaded.</summary>
public sealed class FallbackAudioPlayerSettings : AudioPlayerSettings
{
    private const string MusicEnabledKey = "Music_Enabled";
    private const string SfxEnabledKey = "SFX_Enabled";

    public static bool MusicEnabledPref
    {
        get => Application.Current.Preferences.GetBool(MusicEnabledKey, true);
        set => Application.Current.Preferences.SetBool(MusicEnabledKey, value);
    }

    public static bool SfxEnabledPref
    {
        get => Application.Current.Preferences.GetBool(SfxEnabledKey, true);
        set => Application.Current.Preferences.SetBool(SfxEnabledKey, value);
    }

    public override bool MusicEnabled => MusicEnabledPref;

    public override bool SfxEnabled => SfxEnabledPref;
}
