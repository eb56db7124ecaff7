namespace Harborside.Game.UI;

/// <summary>Plays all sounds of the game. It belongs to the persistent scene, so that the music continues when scenes change.</summary>
public sealed class AudioManager : StaticComponent<AudioManager>
{
    private readonly MusicPlayer _music;
    private readonly SoundEffectPlayer _effects;
    private AudioPlayerSettings _settings = new FallbackAudioPlayerSettings();
    private bool _hasMutedEffects;

    private AudioManager() => (_music, _effects) = (new MusicPlayer(this), new SoundEffectPlayer(this));

    private static AudioManager Current => IsAvailable
        ? Instance!
        : Instance = Application.Current.Scenes.Persistent.Add(new SceneObject("Audio")).Add(new AudioManager());

    /// <summary>Applies the settings now and whenever they change.</summary>
    public static void Initialize(AudioPlayerSettings settings) => Current.UseSettings(settings);

    /// <summary>Requests the music for a scene. If there are several requests, the one with the highest priority is played.</summary>
    public static void RequestPlayMusic(MusicScene scene) => Current._music.Request(scene);

    public static void RemoveRequestMusic(MusicScene scene) => Current._music.RemoveRequest(scene);

    /// <summary>Sets the open island, because some islands have their own music.</summary>
    /// <param name="island">The value of the town's enum of islands. The files are named after it, such as "music-game-island-b-1.ogg".</param>
    public static void SetIsland(Enum island) => Current._music.Island = island;

    /// <param name="playOneAtATime">Whether to play nothing while the same clip can still be heard.</param>
    /// <param name="delay">The seconds until the clip begins.</param>
    public static void PlayClip(Clip clip, bool playOneAtATime = false, float volumeScale = 1, float delay = 0) =>
        Current._effects.PlayClip(clip, playOneAtATime, volumeScale, delay);

    /// <summary>Plays a fanfare, and lowers the music volume until it has ended.</summary>
    public static void PlayClipWithLowerMusicVolume(
        Clip clip, bool playOneAtATime = false, float volumeScale = 1, float musicVolume = MusicPlayer.VolumeUnderFanfare) =>
        Current._music.SetVolume(musicVolume, Current._effects.PlayClip(clip, playOneAtATime, volumeScale, delay: 0));

    public static void PlayLoopingClip(Clip clip, float volumeScale = 1) => Current._effects.PlayLoopingClip(clip, volumeScale);

    public static void StopLoopingClip(Clip clip) => Current._effects.StopLoopingClip(clip);

    /// <summary>Silences music, sound effects or both, for example while a video is playing.</summary>
    public static void Mute(AudioTypeFlags types)
    {
        if (types.HasFlag(AudioTypeFlags.Music))
            Current._music.SetVolume(0);
        if (types.HasFlag(AudioTypeFlags.SoundEffect))
            Current.SetEffectsMuted(true);
    }

    public static void Unmute()
    {
        Current._music.SetVolume(1);
        Current.SetEffectsMuted(false);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        UseSettings(_settings);
    }

    protected override void OnDestroyed()
    {
        _settings.Release();
        base.OnDestroyed();
    }

    private void UseSettings(AudioPlayerSettings settings)
    {
        _settings.Release();
        _settings = settings;
        _settings.SettingsChangedEvent += ApplySettings;
        ApplySettings();
    }

    private void SetEffectsMuted(bool areMuted)
    {
        _hasMutedEffects = areMuted;
        ApplySettings();
    }

    private void ApplySettings()
    {
        _music.IsOn = _settings.MusicEnabled;
        _effects.Volume = _settings.SfxEnabled && !_hasMutedEffects ? 1 : 0;
    }
}
