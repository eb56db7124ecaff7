using Harborside.Game.Backend;
using Harborside.Game.CityLife;
using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Social;

/// <summary>Takes the place of the usual HUD while the player looks at somebody else's island: whose it is, and the way home.</summary>
public sealed class VisitingHUDView : Component, IGameView
{
    private GameStage _stage = null!;
    private SocialFeaturesManager _social = null!;
    private FriendBuildingsManager _friendBuildings = null!;
    private HUDView? _hud;
    private Sign _points = null!;

    public static int Order => 11;

    public static void Add(GameStage stage)
    {
        var view = stage.BehindPopups.Add(new VisitingHUDView { _stage = stage });
        (view._social, view._friendBuildings) = (stage.Game.Get<SocialFeaturesManager>(), stage.Game.Get<FriendBuildingsManager>());
        view._friendBuildings.InteractedWithBuildingEvent += view.ShowFriendPoints;
        stage.IslandsManagerView.IslandChangedEvent += view.OnIslandChanged;
        view.OnIslandChanged(stage.IslandsManagerView.CurrentIslandView);
    }

    protected override void OnDestroyed()
    {
        _stage.IslandsManagerView.IslandChangedEvent -= OnIslandChanged;
        _friendBuildings.InteractedWithBuildingEvent -= ShowFriendPoints;
    }

    // The player may have gone home before the answer comes.
    private static void ShowMedals(MedalsView medals, LeaderboardEntry? entry)
    {
        if (entry == null || !medals.Exists())
            return;
        medals.Show(entry);
        medals.Object.IsActive = true;
    }

    private void OnIslandChanged(BaseIslandView? islandView)
    {
        if (_hud != null)
        {
            _hud.Object.Destroy();
            _hud = null;
            _stage.HUD.Object.IsActive = true;
        }

        // The map is part of a visit, too.
        var islands = _stage.Game.IslandsManager;
        if (islands.IslandsVisitingData is not { } data || islandView?.Island is Island)
            return;
        _stage.HUD.Object.IsActive = false;
        _hud = new HUDView(Object, InputHandlerFlags.DefaultHUD);
        _points = Build.Counter("postcard", getsMore: false);
        var home = Build.Round("home", Tone.Green, 124);
        home.Clicked += _friendBuildings.EndVisit;
        WayHome.Mark(home);
        var map = Build.Round("map");
        map.Clicked += islands.CloseCurrentIsland;
        var toMap = Build.Captioned(map, "hud_map");
        toMap.Object.IsActive = islandView != null && islands.VisitingIslands.Count > 1;
        _hud.Fill(
            _stage,
            (new(HUDCorner.Wealth, 0, HUDRegionType.VisitingHUD), Build.Row(Build.Near, CreateProfile(data.Profile), _points.Centred())),
            (HUDSettingsButton.Place, new HUDSettingsButton(_stage)),
            (HUDMagnifyingGlassToggle.Place, new HUDMagnifyingGlassToggle()),
            (new(HUDCorner.Building, 0, HUDRegionType.HomeButton), Build.Captioned(home, "hud_home")),
            (new(HUDCorner.Building, 20, HUDRegionType.MapButton), toMap));
        ShowFriendPoints();
        _stage.HUDRegionUpdater.RequestRefresh(instant: true);
    }

    /// <summary>Whose island it is.</summary>
    private Inset CreateProfile(ProfileData profile)
    {
        var avatar = AvatarView.Create(84);
        avatar.Show(profile);
        var medals = MedalsView.Create();
        medals.Object.IsActive = false;
        foreach (var amount in medals.Amounts)
            amount.White();
        var info = Build.Tool("info", Tone.Blue, 56);
        info.Clicked += () => _stage.Game.PopupManager.RequestSinglePopup(new ProfilePopupRequest(_social.GetProfileData(profile.UserId)));
        if (Friend.IsDummyFriend(profile.UserId))
            info.Object.IsActive = false;
        else
            _social.LeaderboardModule.GetLeaderboardEntry(profile.UserId, entry => ShowMedals(medals, entry));
        return Build.Framed(
            Surfaces.Glass,
            Build.Row(
                Build.Near,
                avatar,
                Build.Strong(new UIText(Localization.Literal(profile.DisplayName))).White(),
                Build.Star(new UIText(Localization.Integer(profile.PlayerLevel)), 64),
                medals,
                info.Centred()),
            new Insets(10, 8, 22, 8));
    }

    private void ShowFriendPoints()
    {
        if (_hud == null)
            return;
        var points = _stage.Game.IslandsManager.CurrentIsland is VisitingIsland island ? _friendBuildings.CountFriendPoints(island) : default;
        _points.Object.IsActive = points.Total > 0;
        _points.Words!.LocalizedString = Localization.Format("{0}/{1}", Localization.Integer(points.Collected), Localization.Integer(points.Total));
    }
}
