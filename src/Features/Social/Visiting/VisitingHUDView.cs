using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Game.World;
using Harborside.Protocol;

namespace Harborside.Game.Social;

/// <summary>Replaces the HUD during a visit: shows the profile of the visited player, and buttons to go home or to the map.</summary>
public sealed class VisitingHUDView : Component, IGameView
{
    private readonly GameStage _stage;
    private readonly SocialFeaturesManager _social;
    private readonly FriendBuildingsManager _friendBuildings;
    private HUDView? _hud;

    private VisitingHUDView(GameStage stage)
    {
        _stage = stage;
        _social = stage.Game.SocialFeaturesManager;
        _friendBuildings = stage.Game.FriendBuildingsManager;
        var islands = stage.IslandsManagerView;
        var visits = _social.VisitingModule;
        Listen<Action<BaseIslandView?>>(_ => ShowHUD(), on => islands.IslandChangedEvent += on, on => islands.IslandChangedEvent -= on);

        // Visits that begin or end on the world map change no island.
        Listen<Action<IslandsVisitingData>>(_ => ShowHUD(), on => visits.VisitingStartedEvent += on, on => visits.VisitingStartedEvent -= on);
        Listen(ShowHUD, on => islands.ReturnedFromVisitingEvent += on, on => islands.ReturnedFromVisitingEvent -= on);
        stage.BehindPopups.Add(this);
        ShowHUD();
    }

    public static int Order => 11;

    public static void Add(GameStage stage) => _ = new VisitingHUDView(stage);

    private void ShowHUD()
    {
        _hud?.Object.Destroy();
        _hud = null;

        // During a visit this HUD is also shown on the map, where there is no island view.
        var island = _stage.IslandsManagerView.CurrentIslandView?.Island;
        if (_stage.Game.IslandsManager.IslandsVisitingData is not { } data || island is not (null or VisitingIsland))
        {
            if (island is VisitingIsland)
                Log.Error("VisitingHUDView can't set its data because there is no visiting data available.");
            return;
        }

        // Behind the cinematic bars, like the HUD that it replaces: friend points can also be collected during an emergency.
        _hud = new HUDView(_stage.Screen, insteadOf: _stage.HUD);
        _hud.Object.SiblingIndex = _stage.HUD.Object.SiblingIndex + 1;
        var home = Build.RoundButton("home", Tone.Green, 124);
        var hud = _hud;
        var collected = new VisitingCollectedView(_stage);
        var homeTarget = CurrencyAnimationTarget.Create(home, home);
        hud.FlyingPictureTargets.CurrencyTargets[CurrencyType.FriendPoint] = collected.Target;
        homeTarget.FlyingCurrencyFinishedPlayingEvent += postcards =>
        {
            // If the player has clicked the map or an island meanwhile, the visit goes on there.
            if (postcards.EarnSource is FriendBuildingRewardPopupRequest && !_stage.Game.IslandsManager.IsTravelling)
                _social.VisitingModule.StopVisiting();
        };
        home.Clicked += () => EndVisit(hud.FlyingPictureTargets, homeTarget);
        HomeButtonMarker.Mark(home);
        (HUDPlacement, Component)[] toMap = island != null ? [(HUDMapButton.Place, new HUDMapButton(_stage))] : [];
        _hud.Fill(
            _stage,
            [
                (new(HUDCorner.Wealth, 0, HUDRegionType.VisitingHUD), CreateProfile(data.Profile)),
                (new(HUDCorner.Wealth, 10, HUDRegionType.HUDCollectedFriendPoints), collected.Centred()),
                (HUDSettingsButton.Place, new HUDSettingsButton(_stage)),
                (HUDMagnifyingGlassToggle.Place, new HUDMagnifyingGlassToggle()),
                (new(HUDCorner.Building, 0, HUDRegionType.HomeButton), Build.Captioned(home, "hud_end_visit")),
                .. toMap,
            ]);
        _stage.HUDRegionUpdater.RequestRefresh(instant: true);
    }

    // If friend points were collected, a popup shows them first. They fly to the home button, and the visit ends when they arrive.
    private void EndVisit(CurrencyAnimatorTargetFinder targets, CurrencyAnimationTarget homeTarget)
    {
        if (_stage.Game.PopupManager.IsPopupRequested<FriendBuildingRewardPopupRequest>())
            return;
        if (_friendBuildings.TryRequestFriendBuildingRewardPopup(out _))
            targets.CurrencyTargets[CurrencyType.FriendPoint] = homeTarget;
        else
            _social.VisitingModule.StopVisiting();
    }

    /// <summary>Creates the profile of the visited player, with their leaderboard rank and a button for friend requests.</summary>
    private PaddingBox CreateProfile(ProfileData visited)
    {
        var profile = _social.GetProfileData(visited.UserId) is { IsEmpty: false } known ? known : visited;
        var avatar = new AvatarView(84);
        avatar.UpdateVisuals(profile);
        var (rank, info) = (Build.Chip("cup"), Build.IconButton("info", Tone.Blue, 56));
        rank.Object.IsActive = false;
        info.Clicked += () => _stage.Game.PopupManager.RequestInActiveSequence(new ProfilePopupRequest(profile));
        var isReal = !Friend.IsDummyFriend(profile.UserId);
        if (isReal)
        {
            _social.LeaderboardModule.GetLeaderboardEntry(profile.UserId, entry =>
            {
                // The visit may be over when the response arrives.
                if (entry == null || !rank.Exists())
                    return;
                rank.Words!.LocalizedString = entry.LocalizedRank;
                rank.Object.IsActive = true;
            });
        }
        return Build.Framed(
            Surfaces.Glass,
            Build.Row(
                Build.Near,
                avatar,
                Build.Strong(new UIText(Localization.Literal(profile.DisplayName))).White(),
                Build.Star(new UIText(Localization.Integer(visited.PlayerLevel)), 64),
                rank.Centred(),
                Build.Chip("crown", new UIText(Localization.Integer(profile.GetInt(SocialStats.RewardTracksCompletedKey, 0)))).Centred(),
                isReal ? info.Centred() : null,
                isReal ? CreateRequestButton(profile.UserId).Centred() : null),
            new Insets(10, 8, 22, 8));
    }

    private FriendRequestButton CreateRequestButton(string userId)
    {
        var button = new FriendRequestButton(_stage, Build.SmallButton(icon: FriendRequestButton.Invite)) { IsInVisit = true };
        button.ShowAndUpdate(userId);
        return button;
    }
}
