namespace Harborside.Game.Core;

public static class SceneNames
{
    public const string Splash = "SplashTessaro";
    public const string Loading = "Loading";
    public const string Welcome = "Welcome";
    public const string Game = "Game";
}
