using Harborside.Game.Backend;
using Harborside.Game.UI;

namespace Harborside.Game.Social;

/// <summary>One player in the rankings. The player's own row shines, and leads nowhere.</summary>
public sealed class LeaderboardItemView : Component
{
    public const float Height = 84;

    private const float RankWidth = 84, VisitWidth = 160, ProfileWidth = 60;

    public static readonly Template<LeaderboardItemView> Template = new(Create);

    private string _userId = "";

    public event Action<string>? VisitPressedEvent;

    public event Action<string>? ProfilePressedEvent;

    public required Surface Ground { get; init; }

    public required QVBText Rank { get; init; }

    public required AvatarView Avatar { get; init; }

    public required QVBText DisplayName { get; init; }

    public required Sign Level { get; init; }

    public required MedalsView Medals { get; init; }

    public required QVBButton VisitButton { get; init; }

    public required QVBButton ProfileButton { get; init; }

    public void Show(LeaderboardEntry entry, bool isMe, ProfileData profile)
    {
        _userId = entry.UserId;
        Ground.Style = isMe ? Surfaces.Own : Surfaces.Field;
        Rank.LocalizedString = Localization.Concat(Localization.Integer(entry.Rank + 1), Localization.Literal("."));
        Avatar.Show(profile);

        // Whoever plays alone never had to say who he is.
        DisplayName.LocalizedString = isMe && entry.DisplayName.Length == 0 ? Localization.Key("social_you") : Localization.Literal(entry.DisplayName);
        Level.Words!.LocalizedString = Localization.Integer(entry.XPLevel);
        Medals.Show(entry);
        VisitButton.Object.IsActive = ProfileButton.Object.IsActive = !isMe;
    }

    private static LeaderboardItemView Create()
    {
        var (rank, avatar, name, level) = (Build.Strong().Middle(), AvatarView.Create(68), Build.Strong(), Build.Star(size: 60));
        var (medals, visit, info) = (MedalsView.Create(), Build.Little("visit").Wide(VisitWidth), Build.Tool("info", Tone.Blue, ProfileWidth));
        var row = Build.Line(
            Build.Row(Build.Tight, rank.Wide(RankWidth), avatar), name, level.Centred(), medals.Centred(),
            Build.Row(Build.Tight, visit.Centred(), info.Centred()).Wide(VisitWidth + Build.Tight + ProfileWidth));
        var view = row.Object.Add(new LeaderboardItemView
        {
            Ground = row.Object.Get<Surface>()!,
            Rank = rank,
            Avatar = avatar,
            DisplayName = name,
            Level = level,
            Medals = medals,
            VisitButton = visit,
            ProfileButton = info,
        });
        info.Clicked += () => view.ProfilePressedEvent?.Invoke(view._userId);
        visit.Clicked += () => view.VisitPressedEvent?.Invoke(view._userId);
        return view;
    }
}
