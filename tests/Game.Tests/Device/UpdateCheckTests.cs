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
    public void Each_newer_version_is_announced_once()
    {
        var game = _model.StartGame();
        TestTutorials.SkipBeginning(game);
        game.PopupManager.CloseAllPopups();
        var (storage, manager) = (new StorageDictionary(), (UpdateCheckManager?)null);
        Start(page: "https://harbor.example");
        Reply(QVBGameConstants.BuildNumber);
        Assert.False(IsAnnounced(afterSeconds: 3600));

        Reply(QVBGameConstants.BuildNumber + 1);
        Assert.True(IsAnnounced(afterSeconds: 3600));
        Reply(QVBGameConstants.BuildNumber + 2);
        Assert.True(IsAnnounced(afterSeconds: 3600));
        Assert.False(IsAnnounced(afterSeconds: 3600));

        // The next start reads the last response again, which must not repeat the message.
        Start(page: "https://harbor.example");
        Assert.False(IsAnnounced(afterSeconds: 3600));
        Reply(QVBGameConstants.BuildNumber + 3);
        Assert.True(IsAnnounced(afterSeconds: 3600));

        // Both values announce the same version, so there is only one message.
        game.GameServer.WebService.OnReply($"newest_build = {QVBGameConstants.BuildNumber + 4}\nupdate_available = true");
        Assert.True(IsAnnounced(afterSeconds: 3600));
        Assert.False(IsAnnounced(afterSeconds: 3600));

        Start(page: "");
        Reply(QVBGameConstants.BuildNumber + 5);
        Assert.False(IsAnnounced(afterSeconds: 3600));

        void Start(string page)
        {
            manager?.Release();
            storage = manager?.Serialize() ?? storage;
            manager = new UpdateCheckManager(storage, game, page);
            manager.OnGameStarted();
        }

        void Reply(int build) => game.GameServer.WebService.OnReply($"newest_build = {build}");

        bool IsAnnounced(int afterSeconds)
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
