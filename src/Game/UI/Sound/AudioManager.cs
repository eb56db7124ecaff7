using Harborside.Game.Core;
using Harborside.Game.World;

namespace Harborside.Game.UI;

/// <summary>Plays all sounds of the game. It belongs to the persistent scene, so that the music continues when scenes change.</summary>
public sealed class AudioManager : StaticComponent<AudioManager>
{
    private readonly Dictionary<Clip, (AudioSource Source, float Volume)> _loops = [];
    private readonly MusicPlayer _music;
    private AudioPlayerSettings _settings = new FallbackAudioPlayerSettings();
    private bool _isMuted;

    private AudioManager() => _music = new MusicPlayer(this);

    private static AudioManager Current => IsAvailable
        ? Instance!
        : Instance = Application.Current.Scenes.Persistent.Add(new SceneObject("Audio")).Add(new AudioManager());

    private float EffectsVolume => _settings.SfxEnabled && !_isMuted ? 1 : 0;

    /// <summary>Applies the player's settings now and whenever they change. Without settings, the last known ones are used.</summary>
    public static void Initialize(Settings? settings) =>
        Current.UseSettings(settings == null ? new FallbackAudioPlayerSettings() : new SettingsAudioPlayerSettings(settings));

    /// <summary>Requests the music for a scene. If there are several requests, the one with the highest priority is played.</summary>
    public static void RequestPlayMusic(MusicScene scene) => Current._music.Request(scene);

    public static void RemoveRequestMusic(MusicScene scene) => Current._music.RemoveRequest(scene);

    /// <summary>Sets the open island, because some islands have their own music.</summary>
    public static void SetIsland(IslandId island) => Current._music.Island = island;

    public static void PlayClip(Clip clip, float volumeScale = 1) => Current.Play(clip, volumeScale);

    /// <summary>Plays a fanfare, and lowers the music volume until it has ended.</summary>
    public static void PlayClipWithLowerMusicVolume(Clip clip) => Current._music.MakeRoomForFanfare(Current.Play(clip, 1));

    public static void PlayLoopingClip(Clip clip, float volumeScale = 1) => Current.StartLoop(clip, volumeScale);

    public static void StopLoopingClip(Clip clip) => Current.StopLoop(clip);

    /// <summary>Mutes all sound effects while a video is playing. The music isn't affected.</summary>
    public static void Mute() => Current.SetMuted(true);

    public static void Unmute() => Current.SetMuted(false);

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

    private void SetMuted(bool isMuted)
    {
        _isMuted = isMuted;
        AdjustLoops();
    }

    private void ApplySettings()
    {
        _music.IsOn = _settings.MusicEnabled;
        AdjustLoops();
    }

    // Returns the length in seconds, even if sound effects are off.
    private double Play(Clip clip, float volumeScale)
    {
        if (AudioAssetCollection.GetAsset(clip) is not { } sound)
            return 0;
        if (EffectsVolume > 0)
            Application.Current.Audio.PlayOnce(sound, volumeScale);
        return sound.Length;
    }

    private void StartLoop(Clip clip, float volumeScale)
    {
        if (_loops.ContainsKey(clip) || AudioAssetCollection.GetAsset(clip) is not { } sound)
            return;
        var source = new AudioSource { Clip = sound, Loop = true, Volume = volumeScale * EffectsVolume };
        new SceneObject($"{clip}", Object).Add(source);
        source.Play();
        _loops.Add(clip, (source, volumeScale));
    }

    private void StopLoop(Clip clip)
    {
        if (_loops.Remove(clip, out var loop))
            loop.Source.Object.Destroy();
    }

    private void AdjustLoops()
    {
        foreach (var (source, volume) in _loops.Values)
            source.Volume = volume * EffectsVolume;
    }
}
