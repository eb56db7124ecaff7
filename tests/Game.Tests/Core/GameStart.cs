using Harborside.Game.Core;

namespace Harborside.Game.Tests;

/// <summary>Starts the game as every player does: first the title screen, then the town.</summary>
internal static class GameStart
{
    public static void EnterTown(this TestTime time)
    {
        time.Launch();
        time.AwaitScene("Welcome");
        time.Application.Scenes.Find<WelcomeView>()!.Play.Click();
        time.AwaitScene("Game");
    }

    /// <summary>Starts the game. If there is a server for analytics, the player refuses to send any.</summary>
    public static void Launch(this TestTime time)
    {
        new TessaroConsentManager("").Question?.RightButton!.Action!();
        GameScenes.Start(time.Application);
    }

    /// <summary>Runs frames until the next scene is loaded and its opening animation has ended.</summary>
    public static void AwaitScene(this TestTime time, string name)
    {
        time.Frames(5);
        Polling.Until(() => !Loader.IsLoading, () => time.Frames());
        Assert.Equal(name, time.Application.Scenes.Active?.Name);
    }
}
