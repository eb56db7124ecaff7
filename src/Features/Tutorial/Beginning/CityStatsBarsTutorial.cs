using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.Quests;

namespace Harborside.Game.Tutorial;

/// <summary>
/// Explains the bars that show the state of the town, and points to the daily quests. It is the last of the initial tutorials.
/// </summary>
[Tutorial(TutorialType.CityStatsBars)]
public sealed class CityStatsBarsTutorial(TutorialDependencies dependencies) : TextTutorial<CityStatsBarsTutorial.TutorialState>(dependencies)
{
    public enum TutorialState
    {
        None = 0,
        BarsText = 1,
        GoodLuckText = 2,
    }

    protected override void OnPopupOpened(PopupRequest request)
    {
        if (request is DailyQuestsPopupRequest)
            Finish();
    }
}
