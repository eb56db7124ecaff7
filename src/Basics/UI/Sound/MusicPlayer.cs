using System.Collections;

namespace Harborside.Game.UI;

/// <summary>Plays the music of the requested scene with the highest priority, and cross-fades when it changes.</summary>
internal sealed class MusicPlayer
{
    public const float VolumeUnderFanfare = 0.2f;

    private const double FadeTime = 1.5;
    private const double LowerVolumeTime = 0.1;

    private static readonly MusicScene[] Priorities =
    [
        MusicScene.EventIsland, MusicScene.BurningBuildings, MusicScene.CatchingCrooks, MusicScene.Welcome, MusicScene.Game,
    ];

    private readonly Component _owner;
    private readonly HashSet<MusicScene> _requests = [];
    private readonly RestartableRoutine _fanfare;
    private double _fanfareLength;
    private float _volume = 1, _fanfareVolume = 1;
    private MusicAudioSource? _track;

    public MusicPlayer(Component owner)
    {
        _owner = owner;
        _fanfare = new RestartableRoutine(owner, LowerVolume);
    }

    /// <summary>Whether the player has music switched on.</summary>
    public bool IsOn
    {
        get;
        set
        {
            field = value;
            ChooseTrack();
        }
    }

    /// <summary>The open island, because some islands have their own music.</summary>
    public Enum? Island
    {
        get;
        set
        {
            field = value;
            ChooseTrack();
        }
    }

    /// <summary>Null before the first request.</summary>
    public MusicScene? CurrentMusicScene { get; private set; }

    private float Volume => _volume * _fanfareVolume;

    public void Request(MusicScene scene)
    {
        _requests.Add(scene);
        ChooseScene();
    }

    public void RemoveRequest(MusicScene scene)
    {
        _requests.Remove(scene);
        ChooseScene();
    }

    /// <param name="duration">After how many seconds the volume returns to the previous one; null if it is kept.</param>
    public void SetVolume(float volume, double? duration = null)
    {
        if (duration is { } seconds)
        {
            (_fanfareVolume, _fanfareLength) = (volume, seconds);
            _fanfare.StartRoutine(restartIfPlaying: true);
            return;
        }
        _volume = volume;
        _track?.FadeTo(Volume, LowerVolumeTime);
    }

    private void ChooseScene()
    {
        CurrentMusicScene = Priorities.FirstOrDefault(_requests.Contains, MusicScene.Welcome);
        ChooseTrack();
    }

    private void ChooseTrack()
    {
        var pieces = IsOn && CurrentMusicScene is { } scene ? AudioAssetCollection.GetMusic(scene, Island) : [];
        if (pieces.SequenceEqual(_track?.Pieces ?? []))
            return;
        _track?.FadeOut(FadeTime);
        _track = pieces.Count > 0 ? new SceneObject("Music", _owner.Object).Add(new MusicAudioSource(pieces)) : null;
        _track?.FadeTo(Volume, FadeTime);
    }

    private IEnumerator LowerVolume()
    {
        _track?.FadeTo(Volume, LowerVolumeTime);
        yield return new WaitRealSeconds(_fanfareLength);
        _fanfareVolume = 1;
        _track?.FadeTo(Volume, FadeTime);
    }
}
