using Harborside.Game.UI;

namespace Harborside.Game.Social;

/// <summary>Shows at an island of the visited player on the world map how many of its friend points are collected.</summary>
public sealed class VisitingIslandFriendPointView : Component
{
    private readonly IconLabel _points = Build.Chip("postcard");
    private readonly ProgressBar _progressBar = Build.Share(ProgressBarType.Inset_Orange, height: 18);

    public VisitingIslandFriendPointView() => Build.Column(2, _points, _progressBar).Object.Add(this);

    public void UpdateVisuals(bool isVisiting, long current, long total)
    {
        Object.IsActive = isVisiting;
        _points.Words!.LocalizedString = Localization.Format("{0}/{1}", Localization.Integer(current), Localization.Integer(total));
        _progressBar.SetProgress(total < 1 ? 0 : (float)current / total);
    }
}
