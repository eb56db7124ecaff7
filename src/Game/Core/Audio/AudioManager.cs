namespace Harborside.Game.Core;

/// <summary>All sounds of the game.</summary>
public sealed class AudioManager : SingletonComponent<AudioManager>
{
    private AudioPlayerSettings _settings = new FallbackAudioPlayerSettings();

    /// <summary>Follows the player's settings, or the last known choice while there are none.</summary>
    public static void Initialize(Settings? settings)
    {
        var manager = GetOrCreate();
        manager._settings.Release();
        manager._settings = settings == null ? new FallbackAudioPlayerSettings() : new SettingsAudioPlayerSettings(settings);
    }

    // It belongs to no scene, so that music plays on while scenes change.
    private static AudioManager GetOrCreate() =>
        IsAvailable ? Instance! : Application.Current.Scenes.Lasting.Add(new SceneObject("Audio")).Add(new AudioManager());
}
