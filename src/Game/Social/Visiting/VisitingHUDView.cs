/*
 * Swaps the usual HUD for one with the host's profile and a home button during a visit. Add places
 * the component and subscribes it to island changes, and OnIslandChanged does the rest: it removes
 * the visiting HUD, if there is one, and builds a new one if the new island is a visited one. The
 * component itself stays while _hud comes and goes.
 */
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
    /// <summary>
    /// Not null exactly while the visiting HUD stands in for the usual one.
    /// </summary>
    private HUDView? _hud;

    public static int Order => 11;

    public static void Add(GameStage stage)
    {
        var view = stage.BehindPopups.Add(new VisitingHUDView { _stage = stage });
        stage.IslandsManagerView.IslandChangedEvent += view.OnIslandChanged;
        // The event tells only of later changes, so the island already in view is handled here.
        view.OnIslandChanged(stage.IslandsManagerView.CurrentIslandView);
    }

    protected override void OnDestroyed() => _stage.IslandsManagerView.IslandChangedEvent -= OnIslandChanged;

    // The player may have gone home before the answer comes.
    private static void ShowMedals(MedalsView medals, LeaderboardEntry? entry)
    {
        // Without an entry the medals simply stay hidden.
        if (entry == null || !medals.Exists())
            return;
        medals.Show(entry);
        medals.Object.IsActive = true;
    }

    private void OnIslandChanged(BaseIslandView? islandView)
    {
        // Taking down comes first in every case. Going home then ends with the usual HUD back, and
        // going from one visited island to another gets a HUD with the new profile.
        if (_hud != null)
        {
            _hud.Object.Destroy();
            _hud = null;
            _stage.HUD.Object.IsActive = true;
        }
        // A null view ends here too, as does a visiting island whose data isn't there.
        if (islandView?.Island is not VisitingIsland || _stage.Game.IslandsManager.IslandsVisitingData is not { } data)
            return;
        // Only switched off, not destroyed, so that it can come back after the visit.
        _stage.HUD.Object.IsActive = false;
        _hud = HUDView.Create(Object, InputHandlerFlags.DefaultHUD);
        var avatar = AvatarView.Create(84);
        avatar.Show(data.Profile);
        var medals = MedalsView.Create();
        // Hidden until ShowMedals gets an entry, so no empty medals are seen meanwhile.
        medals.Object.IsActive = false;
        foreach (var amount in medals.Amounts)
            amount.White();
        // No entry is requested for the dummy friend, so his medals stay hidden.
        if (!Friend.IsDummyFriend(data.Profile.UserId))
            _stage.Game.Get<SocialFeaturesManager>().LeaderboardModule.GetLeaderboardEntry(data.Profile.UserId, entry => ShowMedals(medals, entry));
        var home = Build.Round("home", Tone.Green, 124);
        home.Clicked += _stage.Game.Get<FriendBuildingsManager>().EndVisit;
        _hud.Fill(
            _stage,
            (new(HUDCorner.Wealth, 0, HUDRegionType.VisitingHUD), Build.Framed(
                Surfaces.Glass,
                Build.Row(
                    Build.Near,
                    avatar,
                    Build.Strong(new UIText(Localization.Literal(data.Profile.DisplayName))).White(),
                    Build.Star(new UIText(Localization.Integer(data.Profile.PlayerLevel)), 64),
                    medals),
                new Insets(10, 8, 22, 8))),
            (HUDSettingsButton.Place, HUDSettingsButton.Create(_stage)),
            (HUDMagnifyingGlassToggle.Place, HUDMagnifyingGlassToggle.Create(_stage)),
            (new(HUDCorner.Building, 0, HUDRegionType.HomeButton), Build.Captioned(home, "hud_home")));
        // Requested last, when the new parts are in place.
        _stage.HUDRegionUpdater.RequestRefresh(instant: true);
    }
}
