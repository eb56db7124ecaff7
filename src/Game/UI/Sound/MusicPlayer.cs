using System.Collections;
using Harborside.Game.World;

namespace Harborside.Game.UI;

/// <summary>Plays the music of the requested scene with the highest priority, and cross-fades when it changes.</summary>
internal sealed class MusicPlayer
{
    private const double FadeTime = 1.5;
    private const double LowerVolumeTime = 0.1;

    private const float VolumeUnderFanfare = 0.2f;

    private static readonly MusicScene[] Priorities =
    [
        MusicScene.EventIsland, MusicScene.BurningBuildings, MusicScene.CatchingCrooks, MusicScene.TrafficTurmoil, MusicScene.Welcome,
        MusicScene.Game,
    ];

    private readonly Component _owner;
    private readonly HashSet<MusicScene> _requests = [];
    private readonly RestartableRoutine _fanfare;
    private double _fanfareLength;
    private bool _isUnderFanfare;
    private MusicScene? _scene;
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
    public IslandId Island
    {
        get;
        set
        {
            field = value;
            ChooseTrack();
        }
    }

    private float Volume => _isUnderFanfare ? VolumeUnderFanfare : 1;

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

    /// <summary>Lowers the volume for some seconds.</summary>
    public void MakeRoomForFanfare(double seconds)
    {
        _fanfareLength = seconds;
        _fanfare.StartRoutine(restartIfPlaying: true);
    }

    private void ChooseScene()
    {
        _scene = Priorities.FirstOrDefault(_requests.Contains, MusicScene.Welcome);
        ChooseTrack();
    }

    private void ChooseTrack()
    {
        var pieces = IsOn && _scene is { } scene ? AudioAssetCollection.GetMusic(scene, Island) : [];
        if (pieces.SequenceEqual(_track?.Pieces ?? []))
            return;
        _track?.FadeOut(FadeTime);
        _track = pieces.Count > 0 ? new SceneObject("Music", _owner.Object).Add(new MusicAudioSource(pieces)) : null;
        _track?.FadeTo(Volume, FadeTime);
    }

    private IEnumerator LowerVolume()
    {
        _isUnderFanfare = true;
        _track?.FadeTo(Volume, LowerVolumeTime);
        yield return new WaitRealSeconds(_fanfareLength);
        _isUnderFanfare = false;
        _track?.FadeTo(Volume, FadeTime);
    }
}
