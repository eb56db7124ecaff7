using Harborside.Game.Core;

namespace Harborside.Game.Promotion;

/// <summary>Starts the ads for other games together with the town.</summary>
internal sealed class CrossPromoPopupSchedulerView : IGameView
{
    public static int Order => 10;

    public static void Add(GameStage stage) => stage.Game.CrossPromoPopupScheduler.OnTownOpened();
}
