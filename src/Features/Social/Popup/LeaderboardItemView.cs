using Harborside.Game.Backend;
using Harborside.Game.UI;

namespace Harborside.Game.Social;

/// <summary>A row of the leaderboard. The player's own row is highlighted and has no buttons.</summary>
public sealed class LeaderboardItemView : Component
{
    public const float Height = 84;

    private const float RankWidth = 84, VisitWidth = 160, ProfileWidth = 60;

    private readonly Surface _background;
    private readonly QVBText _rank = Build.Strong().Middle();
    private readonly AvatarView _avatar = new(68);
    private readonly MedalsView _medals = new();
    private readonly IconLabel _level = Build.Star(size: 60);
    private readonly QVBButton _profileButton = Build.IconButton("info", Tone.Blue, ProfileWidth);
    private string _userId = "";

    public LeaderboardItemView(Action<string> visit, Action<string> showProfile)
    {
        VisitButton.Clicked += () => visit(_userId);
        _profileButton.Clicked += () => showProfile(_userId);
        var row = Build.Line(
            Build.Row(Build.Tight, _rank.Wide(RankWidth), _avatar), new ScrollingText(DisplayName), _level.Centred(), _medals.Centred(),
            Build.Row(Build.Tight, VisitButton.Centred(), _profileButton.Centred()).Wide(VisitWidth + Build.Tight + ProfileWidth));
        _background = row.Object.Get<Surface>()!;
        row.Object.Add(this);
    }

    public QVBText DisplayName { get; } = Build.Strong();

    public QVBButton VisitButton { get; } = Build.SmallButton("visit").Wide(VisitWidth);

    public void Show(LeaderboardEntry entry, bool isMe, ProfileData profile)
    {
        _userId = entry.UserId;
        _background.Style = isMe ? Surfaces.Own : Surfaces.Field;
        _rank.LocalizedString = Localization.Concat(Localization.Integer(entry.Rank + 1), Localization.Literal("."));
        _avatar.Show(profile);

        // Without an online account the player has no name.
        DisplayName.LocalizedString = isMe && entry.DisplayName.Length == 0 ? Localization.Key("social_you") : Localization.Literal(entry.DisplayName);
        _level.Words!.LocalizedString = Localization.Integer(entry.XPLevel);
        _medals.Show(entry);
        VisitButton.Object.IsActive = _profileButton.Object.IsActive = !isMe;
    }
}
