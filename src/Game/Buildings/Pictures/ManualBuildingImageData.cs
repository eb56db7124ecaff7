namespace Harborside.Game.Buildings;

/// <summary>The picture of a building that stands nowhere yet.</summary>
public sealed record ManualBuildingImageData(int AccessoryIndex, int Level) : IBuildingImageData
{
    public float ClampedBoostPercentage => 0;

    public bool IsFlipped => false;
}
