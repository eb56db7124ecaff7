namespace Harborside.Game.Foundation;

public enum RoundingMethod
{
    /// <summary>Halves are rounded to the even neighbour.</summary>
    Nearest = 0,
    Floor = 1,
    Ceiling = 2,
    None = 3,
}
