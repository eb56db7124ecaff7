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
    private bool _isExplaining;

    public FriendEmergenciesIntroView(GameStage stage)
    {
        _social = stage.Game.SocialFeaturesManager;
        _iconRow = Build.Row(Build.Far, _icons).Centred();
        _speaker = new FriendEmergenciesBalloonView(otherButton: null, _iconRow);
        _speaker.Button.Clicked += OnCloseClicked;
        this.AtBottom(_speaker);
    }

    public override string AnalyticsScreenName => "friend_emergency_intro";

    protected override void OnPopupOpen(FriendEmergenciesIntroPopupRequest request)
    {
        _speaker.Show(request.Intro.Character, _social.GetProfileData(request.Friend.UserId));
        Say(request, isExplaining: false);
    }

    protected override void OnHandleCloseClicked()
    {
        if (Request is not { } request)
            return;
        if (!_isExplaining)
        {
            Say(request, isExplaining: true);
            return;
        }
        base.OnHandleCloseClicked();
    }

    private void Say(FriendEmergenciesIntroPopupRequest request, bool isExplaining)
    {
        _isExplaining = isExplaining;
        var (intro, friend) = (request.Intro, _social.GetProfileData(request.Friend.UserId));
        _speaker.Say(isExplaining ? intro.Task : intro.Story, friend, isExplaining ? "friend_emergency_start" : "friend_emergency_on_my_way");
        _iconRow.Object.IsActive = isExplaining;
        foreach (var (index, icon) in _icons.Index())
        {
            icon.Object.IsActive = index < intro.Icons.Count;
            if (icon.Object.IsActive)
                icon.Sprite = Resources.Pictures[$"icon-{intro.Icons[index]}"];
        }
    }
}
