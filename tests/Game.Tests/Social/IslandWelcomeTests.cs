using Harborside.Game.Economy;
using Harborside.Game.Tests.World;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Tests.Social;

public sealed class IslandWelcomeTests : IDisposable
{
    private readonly Town _town = new();

    public void Dispose() => _town.Dispose();

    [Fact]
    public void Somebody_greets_whoever_comes_to_an_island_of_his_for_the_first_time()
    {
        var islands = _town.Game.IslandsManager;
        var (home, spares) = (islands.CurrentIsland!, islands.GetIsland(IslandId.IslandB)!);
        spares.StartUnlocking(Currency.Invalid, instant: true);

        Assert.True(IsGreetedOn(spares));
        _town.Picture("welcome");
        Assert.False(IsGreetedOn(home));

        // Nobody says it twice, even to who has built nothing yet.
        Assert.False(IsGreetedOn(spares));
    }

    private bool IsGreetedOn(BaseIsland island)
    {
        _town.Game.PopupManager.CloseAllPopups();
        _town.Game.IslandsManager.OpenIsland(island);
        Patience.Await(() => !_town.View.IsLoading && _town.View.CurrentIslandView?.Island == island, () => _town.Frames());
        _town.Frames(60);
        var words = Localization.Key("welcome_spares").Translate();
        return _town.FindAll<QVBText>().Any(text => text.Object.IsActiveInScene && text.LocalizedString?.Translate() == words);
    }
}
