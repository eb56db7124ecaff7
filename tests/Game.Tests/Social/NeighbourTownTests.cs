using Harborside.Game.Persistence;
using Harborside.Game.Social;
using Harborside.Game.Tests.Backend;
using Harborside.Game.World;
using Harborside.Protocol;
using Harborside.Server;

namespace Harborside.Game.Tests.Social;

public sealed class NeighbourTownTests : IDisposable
{
    private readonly MultiDevicePlayers _players = new();

    public void Dispose() => _players.Dispose();

    /// <summary>Neighbours whose level follows that of the player have larger towns at higher levels.</summary>
    [Fact]
    public void Neighbours_only_call_for_emergencies_that_are_possible_on_their_islands()
    {
        _players.StartOn("desktop");
        var game = MultiDevicePlayers.Model.Game!;
        var factories = game.Properties.FriendEmergenciesProperties.FriendEmergencies
            .Select(properties => properties.CreateFactory(new StorageDictionary(), game)).ToDictionary(factory => $"{factory.EventType}");
        foreach (var neighbour in Neighbour.All)
        {
            var profile = new TavrinGameProfile { CustomProfileData = new Dictionary<string, string> { ["VisitingIslandFlags"] = neighbour.Emergencies } };
            foreach (var level in new[] { 1, 12, 30 })
            {
                var town = TavrinStringCompression.Unpack(NeighbourTowns.Find(neighbour.Id, neighbour.GetLevel(level))!.VisitingDataPayloadBase64);
                var data = IslandsVisitingData.Create(profile, town)!;
                game.IslandsManager.LoadVisitingData(data, _ => { });
                Assert.NotEmpty(data.VisitingFlags);
                Assert.All(data.VisitingFlags, flag => Assert.True(
                    game.IslandsManager.VisitingIslands.Any(factories[flag].IsIslandCompatible),
                    $"There is no {flag} at {neighbour.Name}'s with level {level}"));
                game.IslandsManager.StopVisiting();
            }
        }
    }
}
