namespace Harborside.Game.Promotion;

/// <summary>The managers for other games.</summary>
public static class PromotionOfGame
{
    extension(Game game)
    {
        public CrossPromoPopupScheduler CrossPromoPopupScheduler => game.Get<CrossPromoPopupScheduler>();
    }
}
