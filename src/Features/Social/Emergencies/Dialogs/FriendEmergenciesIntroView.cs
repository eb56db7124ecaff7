using Harborside.Game.Backend;
using Harborside.Game.CityLife;
using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Social;

public sealed class FriendEmergenciesIntroView : Popup<FriendEmergenciesIntroPopupRequest>
{
    private const int MaxIcons = 4;

    private readonly SocialFeaturesManager _social;
    private readonly FriendEmergenciesBalloonView _speaker;

    // Explain the task in pictures.
    private readonly Image[] _icons = [.. Enumerable.Range(0, MaxIcons).Select(_ => Build.Icon(size: 88))];
    private readonly Component _iconRow;
    private readonly CinematicHUD _cinematicHUD;
    private FriendEmergenciesTutorialDialogSettingsAsset? _tutorial;
    private CinematicHUDRequest? _bars;
    private bool _isExplaining;

    public FriendEmergenciesIntroView(GameStage stage)
    {
        (_social, _cinematicHUD) = (stage.Game.SocialFeaturesManager, stage.CinematicHUD);
        _iconRow = Build.Row(Build.Far, _icons).Centred();
        _speaker = new FriendEmergenciesBalloonView(otherButton: null, _iconRow);
        _speaker.Button.Clicked += OnCloseClicked;
        this.AtBottom(_speaker);
    }

    public override string AnalyticsScreenName => "friend_emergency_intro";

    protected override void OnPopupOpen(FriendEmergenciesIntroPopupRequest request)
    {
        _tutorial = FriendEmergenciesDialogSettings.GetSettingsAsset<FriendEmergenciesTutorialDialogSettingsAsset>(request.TutorialDialogType);
        if (_tutorial == null
            || FriendEmergenciesDialogSettings.GetSettingsAsset<FriendEmergenciesCommonDialogSettingsAsset>(request.IntroDialogType) is not { } intro)
        {
            Log.Error($"Missing settings for {request.IntroDialogType}");
            ClosePopup();
            return;
        }
        _cinematicHUD.Show(_bars = intro.CinematicHUDRequest);
        _isExplaining = false;
        _iconRow.Object.IsActive = false;
        _speaker.Show(intro, _social.GetProfileData(request.Friend.UserId));
    }

    protected override void OnPopupClose(bool instant)
    {
        if (_bars != null)
            _cinematicHUD.Hide(_bars);
        base.OnPopupClose(instant);
    }

    protected override void OnHandleCloseClicked()
    {
        if (_isExplaining)
            base.OnHandleCloseClicked();
        else if (Request is { } request)
            Explain(_tutorial!, _social.GetProfileData(request.Friend.UserId));
    }

    private void Explain(FriendEmergenciesTutorialDialogSettingsAsset tutorial, ProfileData friend)
    {
        _isExplaining = true;
        _speaker.Show(tutorial, friend);
        _iconRow.Object.IsActive = true;
        foreach (var (index, icon) in _icons.Index())
        {
            icon.Object.IsActive = index < tutorial.Icons.Count;
            if (icon.Object.IsActive)
                icon.Sprite = Resources.Pictures[$"icon-{tutorial.Icons[index]}"];
        }
    }
}
