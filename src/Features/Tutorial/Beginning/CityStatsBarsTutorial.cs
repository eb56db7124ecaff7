using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.Quests;

namespace Harborside.Game.Tutorial;

/// <summary>Shows the bars that tell how the city does and the list of what comes next, and leaves the player to his town.</summary>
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
