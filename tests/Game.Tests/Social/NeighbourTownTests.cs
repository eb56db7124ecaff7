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

    /// <summary>Those who keep up with the player move into larger towns on the way.</summary>
    [Fact]
    public void Neighbours_call_only_for_what_can_happen_in_their_towns()
    {
        _players.StartOn("desktop");
        var game = MultiDevicePlayers.Model.Game!;
        var kinds = game.Properties.Get<FriendEmergenciesProperties>().FriendEmergencies
            .Select(kind => kind.CreateFactory(new StorageDictionary(), game)).ToDictionary(factory => $"{factory.EventType}");
        foreach (var neighbour in Neighbour.All)
        {
            foreach (var level in new[] { 1, 12, 30 })
            {
                var profile = neighbour.ToProfile(level);
                var town = TavrinStringCompression.Unpack(NeighbourTowns.Find(neighbour.Id, profile.PlayerLevel)!.VisitingDataPayloadBase64);
                var data = IslandsVisitingData.Create(profile, town)!;
                game.IslandsManager.LoadVisitingData(data, _ => { });
                Assert.NotEmpty(data.VisitingFlags);
                Assert.All(data.VisitingFlags, flag => Assert.True(
                    game.IslandsManager.VisitingIslands.Any(kinds[flag].IsIslandCompatible), $"There is no {flag} at {neighbour.Name}'s with level {level}"));
                game.IslandsManager.StopVisiting();
            }
        }
    }
}
