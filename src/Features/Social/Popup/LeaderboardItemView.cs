using Harborside.Game.Backend;
using Harborside.Game.UI;

namespace Harborside.Game.Social;

/// <summary>
/// A row of the leaderboard. A click on it shows the player's profile. The own row is highlighted and can't be clicked.
/// </summary>
public sealed class LeaderboardItemView : Component
{
    public const float Height = 84;

    private const float RankWidth = 84, VisitWidth = 160;

    private readonly Surface _background;
    private readonly QVBText _rank = Build.Strong().Middle();
    private readonly AvatarView _avatar = new(68);
    private readonly MedalsView _medals = new();
    private readonly IconLabel _level = Build.Star(size: 60);
    private readonly Button _row;
    private string _userId = "";

    public LeaderboardItemView(Action<string> visit, Action<string> showProfile)
    {
        VisitButton.Clicked += () => visit(_userId);
        var row = Build.Line(
            Build.Row(Build.Tight, _rank.Wide(RankWidth), _avatar), new ScrollingText(DisplayName), _level.Centred(), _medals.Centred(),
            Build.Row(0, VisitButton.Centred()).Wide(VisitWidth));
        _background = row.Object.Get<Surface>()!;
        _background.CatchesPointer = true;
        _row = FocusRing.Around(row.Object.Add(new Button()));
        _row.Clicked += () => showProfile(_userId);
        row.Object.Add(this);
    }

    public QVBText DisplayName { get; } = Build.Strong();

    public QVBButton VisitButton { get; } = Build.SmallButton("visit").Wide(VisitWidth);

    public void Show(LeaderboardEntry entry, bool isMe, ProfileData profile)
    {
        _userId = entry.UserId;
        _background.Style = isMe ? Surfaces.Own : Surfaces.Field;
        _rank.LocalizedString = Localization.Concat(Localization.Integer(entry.Rank + 1), Localization.Literal("."));
        _avatar.UpdateVisuals(profile);

        // Without an online account the player has no name.
        DisplayName.LocalizedString = isMe && entry.DisplayName.Length == 0 ? Localization.Key("ACCOUNT_MENU_YOU") : Localization.Literal(entry.DisplayName);
        _level.Words!.LocalizedString = Localization.Integer(entry.XPLevel);
        _medals.Show(entry);
        VisitButton.Object.IsActive = _row.IsInteractable = !isMe;
    }
}
