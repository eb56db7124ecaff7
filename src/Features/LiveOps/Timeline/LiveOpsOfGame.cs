namespace Harborside.Game.LiveOps;

public static class LiveOpsOfGame
{
    extension(Core.Game game)
    {
        public LiveOpsEventQueryManager LiveOpsEventQueryManager => game.Get<LiveOps>().LiveOpsEventQueryManager;
    }
}
