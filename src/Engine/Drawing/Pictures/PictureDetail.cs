namespace Harborside.Engine;

/// <summary>
/// How sharp a picture must be. What is seen from afar is shown by its smaller copies, so the large ones needn't be there.
/// </summary>
internal static class PictureDetail
{
    /// <summary>How often a picture is halved at most.</summary>
    public const int MostHalvings = 3;

    /// <param name="scale">How many pixels of the screen show a pixel of the picture, in length.</param>
    public static int FindHalvings(float scale) => scale > 0.5f ? 0 : scale > 0.25f ? 1 : scale > 0.125f ? 2 : MostHalvings;
}
