using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Social;

public sealed class FriendEmergenciesIntroPopup : Popup<FriendEmergenciesIntroPopupRequest>, IPopupTemplate
{
    private const int MostIcons = 4;

    private SocialFeaturesManager _social = null!;
    private bool _isExplaining;

    public required EmergencySpeaker Speaker { get; init; }

    /// <summary>What to do, without words.</summary>
    public required IReadOnlyList<Image> Icons { get; init; }

    public override string AnalyticsScreenName => "friend_emergency_intro";

    public static Popup Create()
    {
        Image[] icons = [.. Enumerable.Range(0, MostIcons).Select(_ => Build.Icon(size: 88))];
        var speaker = EmergencySpeaker.Create(Build.Row(Build.Far, icons).Centred());
        var popup = new FriendEmergenciesIntroPopup { Speaker = speaker, Icons = icons };
        speaker.Button.Clicked += popup.OnCloseClicked;
        return popup.AtFoot(speaker);
    }

    public override void Initialize(GameStage stage)
    {
        base.Initialize(stage);
        _social = stage.Game.Get<SocialFeaturesManager>();
    }

    protected override void OnPopupOpen(FriendEmergenciesIntroPopupRequest request)
    {
        Speaker.Title.LocalizedString = Localization.Key(request.Intro.Title);
        Speaker.Show(request.Intro.Character, _social.GetProfileData(request.Friend.UserId));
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
        Speaker.Say(isExplaining ? intro.Task : intro.Story, friend, isExplaining ? "friend_emergency_start" : "friend_emergency_on_my_way");
        foreach (var (index, icon) in Icons.Index())
        {
            icon.Object.IsActive = isExplaining && index < intro.Icons.Count;
            if (icon.Object.IsActive)
                icon.Sprite = Resources.Pictures[$"icon-{intro.Icons[index]}"];
        }
    }
}
