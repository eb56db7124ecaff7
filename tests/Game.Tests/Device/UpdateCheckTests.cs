using Harborside.Game.Core;
using Harborside.Game.Device;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.Tests.Tutorial;

namespace Harborside.Game.Tests.Device;

public sealed class UpdateCheckTests : IDisposable
{
    private readonly TestTime _time = new();
    private readonly Model _model = new();

    public void Dispose()
    {
        _model.Release();
        _time.Dispose();
    }

    [Fact]
    public void Every_newer_version_is_told_once()
    {
        var game = _model.StartGame();
        TestTutorials.SkipBeginning(game);
        game.PopupManager.CloseAllPopups();
        var (storage, manager) = (new StorageDictionary(), (UpdateCheckManager?)null);
        Start(page: "https://harbor.example");
        Reply(QVBGameConstants.BuildNumber);
        Assert.False(IsTold(afterSeconds: 3600));

        Reply(QVBGameConstants.BuildNumber + 1);
        Assert.True(IsTold(afterSeconds: 3600));
        Reply(QVBGameConstants.BuildNumber + 2);
        Assert.True(IsTold(afterSeconds: 3600));
        Assert.False(IsTold(afterSeconds: 3600));

        // The last reply is known at the next start, too.
        Start(page: "https://harbor.example");
        Assert.False(IsTold(afterSeconds: 3600));
        Reply(QVBGameConstants.BuildNumber + 3);
        Assert.True(IsTold(afterSeconds: 3600));

        // It says so in two ways, but means one thing.
        game.GameServer.WebService.OnReply($"newest_build = {QVBGameConstants.BuildNumber + 4}\nupdate_available = true");
        Assert.True(IsTold(afterSeconds: 3600));
        Assert.False(IsTold(afterSeconds: 3600));

        Start(page: "");
        Reply(QVBGameConstants.BuildNumber + 5);
        Assert.False(IsTold(afterSeconds: 3600));

        void Start(string page)
        {
            manager?.Release();
            storage = manager?.Serialize() ?? storage;
            manager = new UpdateCheckManager(storage, game, page);
            manager.OnGameStarted();
        }

        void Reply(int build) => game.GameServer.WebService.OnReply($"newest_build = {build}");

        bool IsTold(int afterSeconds)
        {
            for (var second = 0; second < afterSeconds && !IsShown(); second += 5)
            {
                if (game.PopupManager.TopPopupRequest is { } other)
                    game.PopupManager.ClosePopup(other);
                _time.Pass(5);
            }
            var isShown = IsShown();
            game.PopupManager.CloseAllPopups();
            return isShown;
        }

        bool IsShown() => game.PopupManager.TopPopupRequest is GenericPopupRequest { AnalyticsScreenName: "update_available" };
    }
}
