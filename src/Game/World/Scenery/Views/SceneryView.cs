using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.World;

/// <summary>Shows a tree or a rock. When the land is cleared, they go one after the other.</summary>
public sealed class SceneryView : GridTileView, IGridTileViewTemplate<Scenery>
{
    private const float MaxRemoveDelaySeconds = 1;

    // Nothing grows in cold water, no rock glows, and snow lies on all of them.
    private static readonly Dictionary<string, string> ColdPictures =
        new()
        {
            ["seaweed"] = "iceFloe",
            ["gullRock"] = "iceFloe",
            ["basaltSteps"] = "snowyFir",
            ["boulders"] = "snowyBoulders",
            ["hillPine"] = "snowyFir",
        };

    // A volcano's are dark.
    private static readonly Dictionary<string, string> HotPictures = new() { ["boulders"] = "cinderBoulders" };

    // So many groves of a wood stand within two tiles of one another in its heart, and at its edge.
    private const int InHeart = 6, AtEdge = 4;

    private static readonly (Colour Shady, Colour Sunny) Green = (new(0.80f, 0.88f, 0.94f), new(1, 1, 0.92f)),
        Desert = (new(0.92f, 0.90f, 0.80f), new(1, 0.95f, 0.72f)), Ember = (new(0.90f, 0.78f, 0.80f), Colour.White),
        Snowy = (new(0.76f, 0.86f, 1), Colour.White);

    private readonly Scenery _scenery;

    /// <param name="company">How many groves stand around it.</param>
    private SceneryView(Scenery scenery, IsometricGridView grid, int company, float light)
        : base(scenery, grid, GetPicture(scenery, company, light))
    {
        _scenery = scenery;
        if (RendererGroup is not { } pictures)
            return;
        var size = GetSize(scenery, company);
        pictures.Transform.Scale *= size;
        pictures.Transform.Position = new Vector3(GetShift(scenery) + new Vector2(0, (1 - size) * IsometricProjection.ElementSize.Y / 2), 0);
        if (company > 0)
            pictures.SetColor(GetTint(scenery, light));
    }

    protected override bool CanHide => false;

    public static GridTileView Create(IGridObject tile, IsometricGridView grid)
    {
        var scenery = (Scenery)tile;
        return IsWide(tile)
            ? new SceneryView(scenery, grid, CountGroves(scenery, new GridIndex(2, 2), new GridSize(5, 5)), GetLight(scenery))
            : new SceneryView(scenery, grid, company: 0, light: 1);
    }

    protected internal override void OnGridObjectViewRemoved()
    {
        if (_scenery.RemoveDelay <= 0)
            Leave();
        else
            this.Invoke(Leave, GameRandom.Shared.NextFloat(0, MaxRemoveDelaySeconds));
    }

    private static string GetPicture(Scenery scenery, int company, float light)
    {
        var others = scenery.Island?.IslandId switch { IslandId.IslandE => ColdPictures, IslandId.IslandD => HotPictures, _ => [] };
        return others.Aggregate(
            AccessoryUtilities.GetPictureName(scenery.Properties, GetVariation(scenery, company, light)),
            (name, other) => name.Replace(other.Key, other.Value, StringComparison.Ordinal));
    }

    // Old trees stand high in the heart of a wood, young ones at its edge. What exists only once has the size it was made for.
    private static float GetSize(IGridObject scenery, int company)
    {
        if (AccessoryUtilities.GetAccessoryGroupCount(scenery.Properties) == 0)
            return 1;
        var age = company == 0 ? 1 : float.Lerp(0.80f, 1.12f, Math.Min(1, (company - 1f) / InHeart));
        return age + (0.026f * ((GetChance(scenery) / 7 % 16) - 7.5f));
    }

    /// <summary>
    /// From 0 to 1. The sun comes from the upper left: there a wood is bright, and its heart and far side are dark, but for some glades.
    /// </summary>
    private static float GetLight(Scenery scenery)
    {
        var before = CountGroves(scenery, new GridIndex(-1, 1), new GridSize(4, 3));
        var (u, v) = scenery.Area.Index;
        return Math.Clamp(0.75f - (0.15f * before) + (0.9f * PlaceChance.GetSmooth((u + 64) / 5f, v / 5f)), 0, 1);
    }

    private static Colour GetTint(Scenery scenery, float light)
    {
        var (shady, sunny) = scenery.Island?.IslandId switch
        {
            IslandId.IslandC => Desert,
            IslandId.IslandD => Ember,
            IslandId.IslandE => Snowy,
            _ => Green,
        };
        return Colour.Lerp(shady, sunny, light);
    }

    /// <summary>
    /// Follows from the place, so that every tree still looks the same when the player comes back. The first variation of woods is for their dark
    /// hearts, the second for the sun; the last stands alone, the one before has a joke in it, which is better when it is rare, and the one before
    /// that is for their edges.
    /// </summary>
    private static int GetVariation(IGridObject scenery, int company, float light)
    {
        var count = AccessoryUtilities.GetAccessoryGroupCount(scenery.Properties);
        if (company == 1)
            return count - 1;
        if (company > 0)
            count--;
        var number = GetChance(scenery) % 60;
        if (number < 1 || count < 2)
            return count - 1;
        return company == 0 ? (int)(number % (count - 1))
            : company <= AtEdge ? count - 2
            : light < 0.2f + (number / 100f) ? 0 : 1;
    }

    private static bool IsWide(IGridObject? tile) => tile is Scenery { Properties: SceneryProperties { IsWide: true } };

    /// <param name="corner">The front corner of the area, seen from the scenery.</param>
    private static int CountGroves(Scenery scenery, GridIndex corner, GridSize size) =>
        scenery.Island?.IsometricGrid is { } grid
            ? new GridArea(scenery.Area.Index + corner, size).Indices.Count(index => IsWide(grid.GetGridObject(index)))
            : 1;

    /// <summary>
    /// Nothing wild stands in rows: each is a little behind the middle of its tile. Before it, a mountain would no longer hide it whole.
    /// </summary>
    private static Vector2 GetShift(IGridObject scenery)
    {
        const int Steps = 16;
        const float Reach = 0.45f;
        var chance = GetChance(scenery) / 60;
        var (left, right) = (chance % Steps * Reach / Steps, chance / Steps % Steps * Reach / Steps);
        return new Vector2(right - left, right + left) * IsometricProjection.ElementSize / 2;
    }

    private static uint GetChance(IGridObject scenery) => PlaceChance.GetNumber(scenery.Area.Index.U, scenery.Area.Index.V);

    private void Leave()
    {
        BuildingParticles.PlayOnce(TownEffects.SceneryDestroy, IsometricGridView.Object, GridObject.Area);
        AudioManager.PlayClip(Clip.SceneryDestroy);
        Object.Destroy();
    }
}
