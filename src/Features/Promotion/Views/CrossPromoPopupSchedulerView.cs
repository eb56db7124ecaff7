using Harborside.Game.Core;

namespace Harborside.Game.Promotion;

/// <summary>Tells the scheduler of the ads for other games when the town appears.</summary>
internal sealed class CrossPromoPopupSchedulerView : IGameView
{
    public static int Order => 10;

    public static void Add(GameStage stage) => stage.Game.CrossPromoPopupScheduler.OnTownOpened();
}
