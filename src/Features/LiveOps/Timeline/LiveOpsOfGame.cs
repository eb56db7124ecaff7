namespace Harborside.Game.LiveOps;

public static class LiveOpsOfGame
{
    extension(Game game)
    {
        public LiveOpsEventQueryManager LiveOpsEventQueryManager => game.Get<LiveOps>().LiveOpsEventQueryManager;
    }
}
