using Harborside.Game.Core;

namespace Harborside.Game.Tests;

/// <summary>The way of every player: start, title, town.</summary>
internal static class GameStart
{
    public static void EnterTown(this TestTime time)
    {
        GameScenes.Start(time.Application);
        time.AwaitScene("Welcome");
        time.Application.Scenes.Find<WelcomeView>()!.Play.Click();
        time.AwaitScene("Game");
    }

    /// <summary>Plays until the next scene stands, with all its motions.</summary>
    public static void AwaitScene(this TestTime time, string name)
    {
        time.Frames(5);
        Polling.Until(() => !Loader.IsLoading, () => time.Frames());
        Assert.Equal(name, time.Application.Scenes.Active?.Name);
    }
}
