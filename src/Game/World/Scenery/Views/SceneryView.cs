using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.UI;

namespace Harborside.Game.World;

/// <summary>
/// Shows scenery, such as a tree or a rock. When an expansion is unlocked, its scenery disappears at slightly different times.
/// </summary>
public sealed class SceneryView : GridTileView, IGridTileViewTemplate<Scenery>
{
    private const float MaxRemoveDelaySeconds = 1;

    // Parts of picture names that are replaced on the snowy island.
    private static readonly Dictionary<string, string> ColdPictures =
        new()
        {
            ["seaweed"] = "iceFloe",
            ["gullRock"] = "iceFloe",
            ["basaltSteps"] = "snowyFir",
            ["boulders"] = "snowyBoulders",
            ["hillPine"] = "snowyFir",
        };

    // Parts of picture names that are replaced on the volcanic island.
    private static readonly Dictionary<string, string> HotPictures = new() { ["boulders"] = "cinderBoulders" };

    // How many groups of trees stand within two tiles deep in a wood, and at its edge.
    private const int GroupsInHeart = 6, GroupsAtEdge = 4;

    private static readonly (Colour Shady, Colour Sunny) Green = (new(0.80f, 0.88f, 0.94f), new(1, 1, 0.92f)),
        Desert = (new(0.92f, 0.90f, 0.80f), new(1, 0.95f, 0.72f)), Ember = (new(0.90f, 0.78f, 0.80f), Colour.White),
        Snowy = (new(0.76f, 0.86f, 1), Colour.White);

    private readonly Scenery _scenery;

    /// <param name="nearbyGroups">The number of groups of trees within two tiles, including this one; 0 for other scenery.</param>
    private SceneryView(Scenery scenery, IsometricGridView grid, int nearbyGroups, float light)
        : base(scenery, grid, GetPicture(scenery, nearbyGroups, light))
    {
        _scenery = scenery;
        if (RendererGroup is not { } pictures)
            return;
        var size = GetSize(scenery, nearbyGroups);
        pictures.Transform.Scale *= size;
        pictures.Transform.Position = new Vector3(GetShift(scenery) + new Vector2(0, (1 - size) * IsometricGridView.ElementSize.Y / 2), 0);
        if (nearbyGroups > 0)
            pictures.SetColor(GetTint(scenery, light));
    }

    protected override bool CanHide => false;

    public static GridTileView Create(IGridObject tile, IsometricGridView grid)
    {
        var scenery = (Scenery)tile;
        return IsWide(tile)
            ? new SceneryView(scenery, grid, CountGroves(scenery, new GridIndex(2, 2), new GridSize(5, 5)), GetLight(scenery))
            : new SceneryView(scenery, grid, nearbyGroups: 0, light: 1);
    }

    protected internal override void OnGridObjectViewRemoved()
    {
        if (_scenery.RemoveDelay <= 0)
            Disappear();
        else
            this.Invoke(Disappear, GameRandom.Shared.NextFloat(0, MaxRemoveDelaySeconds));
    }

    private static string GetPicture(Scenery scenery, int nearbyGroups, float light)
    {
        var others = scenery.IslandId switch { IslandId.IslandE => ColdPictures, IslandId.IslandD => HotPictures, _ => [] };
        return others.Aggregate(
            AccessoryUtilities.GetPictureName(scenery.Properties, GetVariation(scenery, nearbyGroups, light)),
            (name, other) => name.Replace(other.Key, other.Value, StringComparison.Ordinal));
    }

    // Trees are larger deep in a wood than at its edge. Scenery without variations keeps its original size.
    private static float GetSize(IGridObject scenery, int nearbyGroups)
    {
        if (AccessoryUtilities.GetAccessoryGroupCount(scenery.Properties) == 0)
            return 1;
        var age = nearbyGroups == 0 ? 1 : float.Lerp(0.80f, 1.12f, Math.Min(1, (nearbyGroups - 1f) / GroupsInHeart));
        return age + (0.026f * ((GetChance(scenery) / 7 % 16) - 7.5f));
    }

    /// <summary>
    /// How bright a group of trees is, from 0 to 1. The sun shines from the upper left, so the other side and the middle of a wood are
    /// darker, except for some clearings.
    /// </summary>
    private static float GetLight(Scenery scenery)
    {
        var sunwardGroups = CountGroves(scenery, new GridIndex(-1, 1), new GridSize(4, 3));
        var (u, v) = scenery.Area.Index;
        return Math.Clamp(0.75f - (0.15f * sunwardGroups) + (0.9f * PositionNoise.GetSmooth((u + 64) / 5f, v / 5f)), 0, 1);
    }

    private static Colour GetTint(Scenery scenery, float light)
    {
        var (shady, sunny) = scenery.IslandId switch
        {
            IslandId.IslandC => Desert,
            IslandId.IslandD => Ember,
            IslandId.IslandE => Snowy,
            _ => Green,
        };
        return Colour.Lerp(shady, sunny, light);
    }

    /// <summary>
    /// Chooses the variation of a picture. It depends on the position, so that every tree looks the same when the player returns. Groups of
    /// trees have these variations: first one for the dark middle of a wood, then one for sunny places, and at the end one for the edge, a
    /// rare one with a joke, and one that stands alone. Of other scenery, the last variation is rare.
    /// </summary>
    private static int GetVariation(IGridObject scenery, int nearbyGroups, float light)
    {
        var count = AccessoryUtilities.GetAccessoryGroupCount(scenery.Properties);
        if (nearbyGroups == 1)
            return count - 1;
        if (nearbyGroups > 0)
            count--;
        var number = GetChance(scenery) % 60;
        if (number < 1 || count < 2)
            return count - 1;
        return nearbyGroups == 0 ? (int)(number % (count - 1))
            : nearbyGroups <= GroupsAtEdge ? count - 2
            : light < 0.2f + (number / 100f) ? 0 : 1;
    }

    private static bool IsWide(IGridObject? tile) => tile is Scenery { Properties: SceneryProperties { IsWide: true } };

    /// <param name="corner">The front corner of the area, relative to the scenery.</param>
    private static int CountGroves(Scenery scenery, GridIndex corner, GridSize size) =>
        scenery.Island?.IsometricGrid is { } grid
            ? new GridArea(scenery.Area.Index + corner, size).Indices.Count(index => IsWide(grid.GetGridObject(index)))
            : 1;

    /// <summary>
    /// Moves the picture from the centre of its tile to a random position behind it, so that trees don't stand in rows. In front of the
    /// centre, a mountain might not cover the picture completely.
    /// </summary>
    private static Vector2 GetShift(IGridObject scenery)
    {
        const int Steps = 16;
        const float Reach = 0.45f;
        var chance = GetChance(scenery) / 60;
        var (left, right) = (chance % Steps * Reach / Steps, chance / Steps % Steps * Reach / Steps);
        return new Vector2(right - left, right + left) * IsometricGridView.ElementSize / 2;
    }

    private static uint GetChance(IGridObject scenery) => PositionNoise.GetNumber(scenery.Area.Index.U, scenery.Area.Index.V);

    private void Disappear()
    {
        BuildingParticles.PlayOnce(TownEffects.SceneryDestroy, IsometricGridView.Object, GridObject.Area);
        AudioManager.PlayClip(Clip.SceneryDestroy);
        Object.Destroy();
    }
}
