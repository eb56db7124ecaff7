using Harborside.Game.Core;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Social;

/// <summary>Whoever comes to an island for the first time is greeted by somebody who lives there, and needn't answer.</summary>
public sealed class IslandWelcome : Component, IGameView
{
    private const float PortraitSize = 168, Width = 470, Seconds = 9, AboveFoot = 190;

    private static readonly Dictionary<IslandId, Host> Hosts = new()
    {
        [IslandId.IslandB] = new(12, AvatarBackgroundType.Background1, "welcome_spares"),
        [IslandId.IslandC] = new(7, AvatarBackgroundType.Background2, "welcome_longnoon"),
        [IslandId.IslandD] = new(29, AvatarBackgroundType.Background3, "welcome_kettle"),
        [IslandId.IslandE] = new(33, AvatarBackgroundType.Background4, "welcome_mitten"),
    };

    private readonly GameStage _stage;
    private readonly HashSet<BaseIsland> _unknown;
    private SceneObject? _welcome;
    private Island? _waiting;
    private WaitForPictures? _face;

    private IslandWelcome(GameStage stage)
    {
        (_stage, _unknown) = (stage, [.. stage.Game.IslandsManager.Islands.Where(static island => !island.HasBeenOpened)]);
        Listen(OnIslandChanged, on => stage.IslandsManagerView.IslandChangedEvent += on, on => stage.IslandsManagerView.IslandChangedEvent -= on);
    }

    public static int Order => 115;

    public static void Add(GameStage stage)
    {
        if (stage.WorldMapView != null)
            stage.World.Add(new IslandWelcome(stage));
    }

    protected override void OnUpdate()
    {
        if (_stage.Game.PopupManager.IsShowingPopup)
            Leave();
        else if (_waiting != null && !_stage.IslandsManagerView.IsLoading && _face is not { KeepWaiting: true })
            Greet(Hosts[_waiting.IslandId]);
    }

    private void OnIslandChanged(BaseIslandView? view)
    {
        Leave();
        _waiting = view?.Island is Island island && _unknown.Remove(island) && Hosts.ContainsKey(island.IslandId) ? island : null;
        _face = _waiting == null ? null : new WaitForPictures([AvatarView.GetFace((AvatarPortraitType)Hosts[_waiting.IslandId].Portrait)]);
    }

    private void Greet(Host host)
    {
        _waiting = null;
        var portrait = new AvatarView(PortraitSize);
        portrait.Show((AvatarPortraitType)host.Portrait, host.Background);
        var balloon = Build.Speech(Build.Heading(host.TextKey).Wrapped().Wide(Width), isSpeakerLeft: !Reading.IsRightToLeft);
        var row = Build.Row(Build.Edge, portrait.Centred(), balloon.Centred());
        _welcome = new SceneObject("Welcome", new UIRect(), _stage.Screen);
        _welcome.Add(new SafeAreaRect { WidestAspect = SafeAreaRect.WidestHUD }).Over(row, 0.5f, 1, 0, -AboveFoot);
        var tweener = row.Object.Add(new Tweener(Tween.Scale(0, 1).Over(0.25f, Ease.BackOut), Tween.Fade(1, 0).After(Seconds).Over(0.4f))
        {
            PlayOnStart = true,
        });
        tweener.FinishedPlaying += _ => Leave();
    }

    private void Leave()
    {
        if (_welcome.Exists())
            _welcome.Destroy();
        _welcome = null;
    }

    private sealed record Host(int Portrait, AvatarBackgroundType Background, string TextKey);
}
