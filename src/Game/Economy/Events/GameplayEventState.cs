namespace Harborside.Game.Economy;

public enum GameplayEventState
{
    /// <summary>There is no event.</summary>
    None = 0,
    Enabled = 1,
    Expired = 2,
    Ended = 3,
    LoadingAssets = 4,
}
