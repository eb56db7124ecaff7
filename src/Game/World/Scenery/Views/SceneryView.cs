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
        new() { ["seaweed"] = "iceFloe", ["basaltSteps"] = "snowyFir", ["boulders"] = "snowyBoulders" };

    // A volcano's are dark.
    private static readonly Dictionary<string, string> HotPictures = new() { ["boulders"] = "cinderBoulders" };

    // With no more groves around it than these, it stands at the edge of the wood.
    private const int FewNeighbours = 4;

    private static readonly Colour Shady = new(0.84f, 0.91f, 0.98f), Sunny = new(1, 1, 0.92f);

    protected override bool CanHide => false;

    public static GridTileView Create(IGridObject tile)
    {
        var picture = AccessoryUtilities.GetPictureName(tile.Properties, GetVariation(tile));
        var others = ((Scenery)tile).Island?.IslandId switch { IslandId.IslandE => ColdPictures, IslandId.IslandD => HotPictures, _ => [] };
        picture = others.Aggregate(picture, (name, other) => name.Replace(other.Key, other.Value, StringComparison.Ordinal));
        var view = GridTileViews.CreatePicture(picture, pictures => new SceneryView { RendererGroup = pictures });
        if (view.RendererGroup is { } group)
        {
            group.Transform.Position = new Vector3(GetShift(tile), 0);
            if (IsWide(tile))
                group.SetColor(Colour.Lerp(Shady, Sunny, SceneryPlan.GetLight(tile.Area.Index)));
        }
        return view;
    }

    protected internal override void OnGridObjectViewRemoved()
    {
        if (((Scenery)GridObject).RemoveDelay <= 0)
            Leave();
        else
            this.Invoke(Leave, GameRandom.Shared.NextFloat(0, MaxRemoveDelaySeconds));
    }

    /// <summary>
    /// Follows from the place, so that every tree still looks the same when the player comes back. The last variation has a joke in it,
    /// which is better when it is rare; the one before it is for the edges of woods.
    /// </summary>
    private static int GetVariation(IGridObject scenery)
    {
        var count = AccessoryUtilities.GetAccessoryGroupCount(scenery.Properties);
        var number = GetChance(scenery) % 60;
        if (number < 1 || count < 2)
            return count - 1;
        if (!IsWide(scenery))
            return (int)(number % (count - 1));
        return IsAtEdge((Scenery)scenery) ? count - 2 : (int)(number % (count - 2));
    }

    private static bool IsWide(IGridObject? tile) => tile is Scenery { Properties: SceneryProperties { IsWide: true } };

    private static bool IsAtEdge(Scenery scenery)
    {
        var around = new GridArea(scenery.Area.Index + new GridIndex(2, 2), new GridSize(5, 5));
        return scenery.Island is { } island && around.Indices.Count(index => IsWide(island.IsometricGrid.GetGridObject(index))) <= FewNeighbours;
    }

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

    private static uint GetChance(IGridObject scenery)
    {
        var (u, v) = scenery.Area.Index;
        return (uint)((u * 73856093) ^ (v * 19349663)) >> 8;
    }

    private void Leave()
    {
        BuildingParticles.PlayOnce(TownEffects.SceneryDestroy, IsometricGridView.Object, GridObject.Area);
        AudioManager.PlayClip(Clip.SceneryDestroy);
        Object.Destroy();
    }
}
