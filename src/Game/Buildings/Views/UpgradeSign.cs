using System.Numerics;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>The sign at the corner of a building that shows its level. A building with all upgrades glitters instead.</summary>
public sealed class UpgradeSign : Component
{
    // Prefix of the picture names; the level is appended.
    private const string Picture = "levelSign-";

    private const float ParticleMinWaitTime = 8;
    private const float ParticleMaxWaitTime = 16;
    private const int SortingOffset = 11;

    private static readonly Colour LowLevelColor = Colour.Hex(0xFFC79A);
    private static readonly Colour MidLevelColor = Colour.Hex(0xDDEBFF);
    private static readonly Colour HighLevelColor = Colour.Hex(0xFFE27A);

    private readonly BuildingParticles _glitter;
    private readonly BoxCollider _clickArea;
    private int _level = -1;

    /// <param name="parent">An object at the front corner of the building.</param>
    public UpgradeSign(SceneObject parent, GridSize size, int sortingOrder)
    {
        var root = new SceneObject("UpgradeSign");
        var board = new SceneObject("Board", root) { Transform = { Position = new Vector3(0, 5, 0) } };
        board.Add(SpriteRenderer);
        _clickArea = board.Add(new BoxCollider { Area = default, Renderer = SpriteRenderer });
        _glitter = new BuildingParticles(root, TownEffects.Glory, size);
        UpdateSortingOrder(sortingOrder);
        root.Add(this);
        root.SetParent(parent);
    }

    /// <summary>The names of all pictures that a sign can show.</summary>
    public static IEnumerable<string> Pictures => Resources.Pictures.Names.Where(static name => name.StartsWith(Picture, StringComparison.Ordinal));

    public SpriteRenderer SpriteRenderer { get; } = new();

    /// <param name="isClickable">Whether clicks on the sign count for its building.</param>
    public void UpdateSign(int buildingLevel, int buildingMaxLevel, bool isClickable)
    {
        var isMax = buildingLevel >= buildingMaxLevel;
        _clickArea.IsEnabled = isClickable && !isMax;
        if (_level == buildingLevel)
            return;
        _level = buildingLevel;
        SpriteRenderer.IsEnabled = !isMax;
        if (isMax)
        {
            _glitter.Play(ParticleMinWaitTime, ParticleMaxWaitTime);
            return;
        }

        // A server can add more levels than there are numbers. Then the sign only says that there are upgrades.
        var picture = $"{Picture}{buildingLevel}";
        SpriteRenderer.Sprite = Resources.Pictures[Resources.Pictures.Contains(picture) ? picture : $"{Picture}0"];
        _clickArea.Area = SpriteRenderer.Sprite.Bounds;
        SpriteRenderer.Colour = ((float)buildingLevel / buildingMaxLevel) switch
        {
            0 => Colour.White,
            < 0.33f => LowLevelColor,
            < 0.66f => MidLevelColor,
            _ => HighLevelColor,
        };
    }

    /// <param name="sortingOrder">The sorting order of the building.</param>
    public void UpdateSortingOrder(int sortingOrder)
    {
        SpriteRenderer.SortingOrder = sortingOrder + SortingOffset;
        _glitter.SetSortingOrder(sortingOrder + SortingOffset);
    }
}
