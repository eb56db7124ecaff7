using System.Runtime.CompilerServices;
using Harborside.Game.Core;
using Harborside.Game.World;

namespace Harborside.Game.UI;

/// <summary>All sounds of the game. It belongs to no scene, so that music plays on while scenes change.</summary>
public sealed class AudioManager : Component
{
    private readonly Dictionary<Clip, (AudioSource Source, float Volume)> _loops = [];
    private readonly MusicPlayer _music;
    private AudioPlayerSettings _settings = new FallbackAudioPlayerSettings();
    private bool _isMuted;

    private AudioManager() => _music = new MusicPlayer(this);

    private static AudioManager Instance => Own.Exists()
        ? Own
        : Own = Application.Current.Scenes.Persistent.Add(new SceneObject("Audio")).Add(new AudioManager());

    private static ref AudioManager? Own => ref Application.Current.GetSingleton<StrongBox<AudioManager?>>().Value;

    private float EffectsVolume => _settings.SfxEnabled && !_isMuted ? 1 : 0;

    /// <summary>Follows the player's settings; without any, the last known choice.</summary>
    public static void Initialize(Settings? settings) =>
        Instance.Follow(settings == null ? new FallbackAudioPlayerSettings() : new SettingsAudioPlayerSettings(settings));

    /// <summary>The most important of the requested scenes is heard until its request is removed.</summary>
    public static void RequestPlayMusic(MusicScene scene) => Instance._music.Request(scene);

    public static void RemoveRequestMusic(MusicScene scene) => Instance._music.RemoveRequest(scene);

    /// <summary>Some islands have music of their own.</summary>
    public static void SetIsland(IslandId island) => Instance._music.Island = island;

    public static void PlayClip(Clip clip, float volumeScale = 1) => Instance.Play(clip, volumeScale);

    /// <summary>For fanfares: the music steps back until the sound has ended.</summary>
    public static void PlayClipWithLowerMusicVolume(Clip clip) => Instance._music.MakeRoomForFanfare(Instance.Play(clip, 1));

    public static void PlayLoopingClip(Clip clip, float volumeScale = 1) => Instance.StartLoop(clip, volumeScale);

    public static void StopLoopingClip(Clip clip) => Instance.StopLoop(clip);

    /// <summary>While a film runs, nothing else makes itself heard but the music.</summary>
    public static void Mute() => Instance.SetMuted(true);

    public static void Unmute() => Instance.SetMuted(false);

    protected override void OnCreated() => Follow(_settings);

    protected override void OnDestroyed() => _settings.Release();

    private void Follow(AudioPlayerSettings settings)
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

    // Gives the length in seconds, also of a sound that nobody wants to hear.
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
