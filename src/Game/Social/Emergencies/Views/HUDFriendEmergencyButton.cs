using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using static Harborside.Game.Social.FriendEmergenciesManager;

namespace Harborside.Game.Social;

/// <summary>Somebody needs help, and for how long he waits. A press leads there.</summary>
public sealed class HUDFriendEmergencyButton : Component, IHUDPart
{
    private readonly HUDRegionHideRequest _hideRequest = new(HUDRegionHideRequestSource.FriendEmergency, HUDRegionType.HUDFriendEmergencyButton);
    private readonly GameStage _stage;
    private readonly FriendEmergenciesManager _manager;

    private HUDFriendEmergencyButton(GameStage stage) => (_stage, _manager) = (stage, stage.Game.Get<FriendEmergenciesManager>());

    public static HUDPlace Place => new(HUDCorner.Offers, 5, HUDRegionType.HUDFriendEmergencyButton);

    public required AvatarView Avatar { get; init; }

    public required QVBText Text { get; init; }

    public required DateTimeTimerView Timer { get; init; }

    public static Component Create(GameStage stage)
    {
        var (avatar, text, timer) = (AvatarView.Create(76), Build.Strong().White(), Build.Tag());
        var button = Build.Pressable(Tone.Red, Build.Row(Build.Near, avatar, Build.Column(2, text, timer)), 16, 92, [text]);
        var view = button.Object.Add(new HUDFriendEmergencyButton(stage)
        {
            Avatar = avatar,
            Text = text,
            Timer = timer.Object.Add(new DateTimeTimerView { TimerLabel = timer.Words!, UseShortTimeSpan = true }),
        });
        button.Clicked += view._manager.VisitPreparedIsland;
        return button;
    }

    protected override void OnCreated()
    {
        _manager.FriendEmergenciesManagerStateChangedEvent += Follow;
        Follow();
    }

    protected override void OnDestroyed() => _manager.FriendEmergenciesManagerStateChangedEvent -= Follow;

    private void Follow()
    {
        if (_manager is not { ManagerState: State.Prepared, PreparedVisitingData.Profile: { } profile })
        {
            Timer.StopTimer();
            _stage.HUDRegionUpdater.RequestHide(_hideRequest, hideInstant: true);
            return;
        }
        Text.LocalizedString = Localization.Format(Localization.Key("x_needs_help_city_emergency"), Localization.Literal(profile.DisplayName));
        Avatar.Show(profile);
        Timer.StartTimer(_manager.EngagementTimerEndTime);
        _stage.HUDRegionUpdater.RequestShow(_hideRequest, showInstant: false);
    }
}
