using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.World;

namespace Harborside.Game.Tests.World;

public sealed class IslandFeastTests : IDisposable
{
    private readonly Town _town = new();

    public void Dispose() => _town.Dispose();

    [Fact]
    public void An_island_that_opens_while_the_player_looks_at_the_map_invites_him()
    {
        var islands = _town.Game.IslandsManager;
        islands.CloseCurrentIsland();
        Patience.Await(() => _town.Map.Islands.All(island => island.WorldMapIsland.HasBeenRevealed), () => _town.Frames());
        _town.Frames(60);

        islands.GetIsland(IslandId.IslandB)!.StartUnlocking(Currency.Invalid, instant: true);
        Patience.Await(() => _town.Game.PopupManager.TopPopupRequest is IslandPopupRequest, () => _town.Frames());
        _town.Frames(60);
        _town.Picture("island-feast-map");

        _town.Click(_town.Find<IslandPopup>().OpenIslandButton);
        Assert.Equal(IslandId.IslandB, islands.CurrentIsland?.IslandId);
    }
}
