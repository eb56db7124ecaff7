using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.Social;
using Harborside.Game.Tests.World;
using Harborside.Game.World;
using Harborside.Protocol;
using Harborside.Server;

namespace Harborside.Game.Tests.Social;

/// <summary>What a guest sees of other towns.</summary>
public sealed class VisitTests
{
    // No window shows all of a large town.
    private const int ManyBuildings = 40;

    [Fact]
    public void Every_town_opens_on_its_houses_and_has_one_HUD()
    {
        using var town = new Town();
        var visits = town.Game.Get<SocialFeaturesManager>().VisitingModule;
        Visit("Tessie", () => visits.StartVisiting(Friend.DummyProfile.UserId));
        var empty = IslandsVisitingData.Collect(new StorageDictionary(), [IslandId.IslandA]);
        Visit("nobody", () => visits.StartVisiting(IslandsVisitingData.Create(Friend.DummyProfile, empty)!));
        foreach (var neighbour in Neighbour.All)
        {
            var profile = neighbour.ToProfile(playerLevel: 1);
            var islands = TavrinStringCompression.Unpack(NeighbourTowns.Find(neighbour.Id, profile.PlayerLevel)!.VisitingDataPayloadBase64);
            Visit(neighbour.Name, () => visits.StartVisiting(IslandsVisitingData.Create(profile, islands)!));
        }

        void Visit(string name, Action start)
        {
            start();
            town.Frames(240);
            town.Picture($"visit-{name}");
            var island = town.Game.IslandsManager.CurrentIsland!;
            var buildings = island.GridObjectCollection.GridObjects.OfType<VisitingBuilding>().ToList();
            var screen = new Rect(0, 0, town.Application.Screen.Size.X, town.Application.Screen.Size.Y);
            var seen = buildings.Count(building => screen.Contains(town.ScreenAt(building.Area.Center)));
            Assert.True(seen >= Math.Min(buildings.Count / 2.0, ManyBuildings), $"{seen} of {buildings.Count} buildings are seen at {name}'s");
            var (u, v) = town.View.CurrentIslandView!.IsometricGridView.WorldPositionToGridPoint(town.Camera.CameraPosition);
            Assert.False(island.IsometricGrid.GetSurfaceType(new GridIndex((int)u, (int)v)) is SurfaceType.None or SurfaceType.Water, $"{name} lives in the sea");
            Assert.Single(town.FindAll<HUDView>());
            visits.StopVisiting();
            town.Frames(120);
            Assert.Single(town.FindAll<HUDView>());
        }
    }
}
