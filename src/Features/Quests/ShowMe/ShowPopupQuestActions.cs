using System.Collections;
using Harborside.Game.Popups;

namespace Harborside.Game.Quests;

public sealed class ShowPopupQuestActions(Game game, Func<PopupRequest> createRequest) : QuestActions(game)
{
    protected override IEnumerator PerformActions()
    {
        Game.PopupManager.RequestInActiveSequence(createRequest());
        yield break;
    }
}
