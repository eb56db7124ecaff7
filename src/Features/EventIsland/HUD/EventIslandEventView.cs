using Harborside.Game.Core;
using Harborside.Game.LiveOps;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.EventIsland;

/// <summary>Applies the pictures of the event's currencies, and plays the music of the event island while the player is there.</summary>
public sealed class EventIslandEventView
    : GameplayEventView<EventIslandEvent, EventIslandLiveOpsEvent, EventIslandEventProperties, EventIslandEventAssets>, IGameView
{
    private EventIslandEventView(Game game)
        : base(game.EventIslandEventManager)
    {
        var islands = game.IslandsManager;
        Listen<Action<BaseIsland?>>(OnIslandChanged, on => islands.IslandChangedEvent += on, on => islands.IslandChangedEvent -= on);
        OnIslandChanged(islands.CurrentIsland);
    }

    public static int Order => 0;

    public static void Add(GameStage stage) => stage.World.Add(new EventIslandEventView(stage.Game));

    protected override void ApplyAssets(EventIslandEventAssets assets)
    {
        LoadCurrency(assets.CraneCurrencySprites);
        LoadCurrency(assets.Currency1CurrencySprites);
    }

    protected override void OnDestroyed()
    {
        AudioManager.RemoveRequestMusic(MusicScene.EventIsland);
        base.OnDestroyed();
    }

    private static void OnIslandChanged(BaseIsland? island)
    {
        if (island is EventIsland)
            AudioManager.RequestPlayMusic(MusicScene.EventIsland);
        else
            AudioManager.RemoveRequestMusic(MusicScene.EventIsland);
    }
}
