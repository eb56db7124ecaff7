using Harborside.Game.Core;

namespace Harborside.Game.Tests;

/// <summary>Starts the game as every player does: first the title screen, then the town.</summary>
internal static class GameStart
{
    public static void EnterTown(this TestTime time)
    {
        GameScenes.Start(time.Application);
        time.AwaitScene("Welcome");
        time.Application.Scenes.Find<WelcomeView>()!.Play.Click();
        time.AwaitScene("Game");
    }

    /// <summary>Runs frames until the next scene is loaded and its opening animation has ended.</summary>
    public static void AwaitScene(this TestTime time, string name)
    {
        time.Frames(5);
        Polling.Until(() => !Loader.IsLoading, () => time.Frames());
        Assert.Equal(name, time.Application.Scenes.Active?.Name);
    }
}
