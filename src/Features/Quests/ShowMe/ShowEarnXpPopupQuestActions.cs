using System.Collections;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Quests;

/// <summary>Explains how the player gets experience.</summary>
public sealed class ShowEarnXpPopupQuestActions(Game game) : QuestActions(game)
{
    protected override IEnumerator PerformActions()
    {
        Game.PopupManager.RequestInActiveSequence(new GenericPopupRequest("weekly_challenges_show_me_xp_popup")
            .SetTexts(Localization.Key("levelup"), Localization.Key("earn_xp_popup_body"))
            .SetIcon(QuestIconAssetCollection.GetAsset(QuestType.LevelUp).MainSprite));
        yield break;
    }
}
