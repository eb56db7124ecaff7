using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>Replaces the pictures and names of presents and tickets by those of the running event.</summary>
public sealed class PresentsEventView(PresentsEventManager manager)
    : GameplayEventView<PresentsEvent, PresentsLiveOpsEvent, PresentsEventProperties, PresentsEventAssets>(manager), IGameView
{
    public static int Order => 0;

    public static void Add(GameStage stage) => stage.World.Add(new PresentsEventView(stage.Game.PresentsEventManager));

    protected override void ApplyAssets(PresentsEventAssets assets)
    {
        LoadCurrency(assets.PresentCurrencySprites);
        LoadCurrency(assets.TicketCurrencySprites);
        LoadCharacter(CharacterType.PresentsEvent, assets.TutorialCharacterImage);
    }
}
