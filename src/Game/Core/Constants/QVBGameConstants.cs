namespace Harborside.Game.Core;

/// <summary>The store for which the game was built.</summary>
public enum PlatformType
{
    Playstore = 0,
    IOS = 1,
    WSA = 2,
}

/// <summary>Facts about this build of the game.</summary>
public static class QVBGameConstants
{
    public static PlatformType CurrentPlatformType => PlatformType.Playstore;
}
