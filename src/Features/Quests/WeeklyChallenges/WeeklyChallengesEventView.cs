using Harborside.Game.Core;
using Harborside.Game.LiveOps;
using Harborside.Game.UI;

namespace Harborside.Game.Quests;

/// <summary>Applies the pictures of the laps and of the character who explains the event.</summary>
public sealed class WeeklyChallengesEventView(WeeklyChallengesEventManager manager)
    : GameplayEventView<WeeklyChallengesEvent, WeeklyChallengesLiveOpsEvent, WeeklyChallengesEventProperties, WeeklyChallengesEventAssets>(manager),
        IGameView
{
    public static int Order => 100;

    public static void Add(GameStage stage) => stage.World.Add(new WeeklyChallengesEventView(stage.Game.WeeklyChallengesEventManager));

    protected override void ApplyAssets(WeeklyChallengesEventAssets assets)
    {
        LoadCurrency(assets.ScoreIconSprites);
        LoadCharacter(CharacterType.WeeklyChallengesEvent, assets.TutorialCharacter);
    }
}
