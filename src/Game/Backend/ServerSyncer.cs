using System.Collections;
using Harborside.Game.Core;

namespace Harborside.Game.Backend;

/// <summary>
/// Requests the current settings from the servers every 15 minutes, or after one minute if the last request has failed or the player couldn't be signed
/// in. Without an account, no save is uploaded.
/// </summary>
internal sealed class ServerSyncer(Game game) : Component, IGameView
{
    private const float SuccessWaitTime = 900;
    private const float ErrorWaitTime = 60;

    public static int Order => 910;

    public static void Add(GameStage stage) => stage.World.Add(new ServerSyncer(stage.Game));

    protected override void OnCreated()
    {
        if (ServerAddresses.Current.GamesApi != "")
            StartRoutine(Sync());
    }

    private IEnumerator Sync()
    {
        while (true)
        {
            // Checked every minute, because the session can end at any time.
            var next = Application.Current.Clock.Time + SuccessWaitTime;
            do
                yield return new WaitSeconds(ErrorWaitTime);
            while (game.GameServer.LastSyncSuccess && !game.GameServer.TavrinServer.HasSignInFailed && Application.Current.Clock.Time < next);
            yield return game.GameServer.SyncWithServer(game);
        }
    }
}
