namespace Harborside.Game.CityLife;

/// <summary>Picks random amounts that grow with every tenth level of the player.</summary>
internal static class LevelAmount
{
    /// <param name="maximum">Exclusive.</param>
    public static int Draw(int minimum, int maximum, int level)
    {
        var factor = Math.Max(1, level / 10);
        return GameRandom.Shared.Next(minimum * factor, maximum * factor);
    }
}
