namespace Harborside.Game.Buildings;

/// <summary>Describes the picture of a building that isn't on an island.</summary>
public sealed record ManualBuildingImageData(int AccessoryIndex, int Level) : IBuildingImageData
{
    public float ClampedBoostPercentage => 0;

    public bool IsFlipped => false;
}
