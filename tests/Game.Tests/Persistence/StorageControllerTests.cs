using Harborside.Game.Core;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.Persistence;

public sealed class StorageControllerTests : IDisposable
{
    private readonly Application _application = new();
    private readonly List<string> _calls = [];
    private readonly StorageController _controller = new();

    public StorageControllerTests()
    {
        _controller.Migrate();
        _controller.SerializeEvent += () => _calls.Add("serialize");
        _controller.SaveFailedEvent += () => _calls.Add("failed");
        _controller.SerializedEvent += () => _calls.Add("serialized");
    }

    public void Dispose() => _application.Dispose();

    [Fact]
    public void First_save_contains_all_roots()
    {
        _controller.Save();
        Assert.Equal(["serialize", "serialized"], _calls);
        var root = new Storage(Lifecycles.GetPath(StorageLifecycle.Forever)).Root;
        Assert.Equal(
            ["ForeverRoot", "DeviceRoot", "PurchaseRoot", "CloudStorageRoot", "~Update~", "~Creation~", "~Version~"], root.Keys);
        var cloudRoot = Assert.IsType<Dictionary<string, object?>>(root["CloudStorageRoot"]);
        Assert.IsType<int>(Assert.IsType<Dictionary<string, object?>>(cloudRoot["GameRoot"])["_migration_version_"]);
    }

    [Fact]
    public void Failed_serialization_leaves_the_previous_save_unchanged()
    {
        var manager = _controller.GameRoot.GetStorageDict("Balance");
        manager.Set("Cash", 100L);
        _controller.Save();
        _calls.Clear();

        var isBroken = true;
        _controller.SerializeEvent += () =>
        {
            manager.Set("Cash", 50L);
            _controller.GameRoot.Set("Buildings", ["Hut"]);
            if (isBroken)
                throw new InvalidOperationException("Broken manager");
        };
        _controller.Save();
        Assert.Equal(["serialize", "failed", "serialized"], _calls);
        Assert.Equal(StorageWarning.Unknown, _controller.StorageWarning);
        Assert.Equal(100L, manager.Get("Cash", 0L));
        Assert.Equal(100L, new StorageController().GameRoot.GetStorageDict("Balance").Get("Cash", 0L));
        Assert.False(_controller.GameRoot.Contains("Buildings"));

        isBroken = false;
        _controller.Save();
        Assert.Equal(50L, new StorageController().GameRoot.GetStorageDict("Balance").Get("Cash", 0L));
    }

    [Fact]
    public void Background_save_contains_the_state_at_its_start_and_does_not_block_frames()
    {
        _controller.GameRoot.Set("Level", 7);
        var routine = _application.StartRoutine(_controller.SaveInBackground());
        _controller.GameRoot.Set("Level", 8);
        while (routine.IsRunning)
            _application.RunFrame();
        Assert.Equal(["serialize", "serialized"], _calls);
        Assert.Equal(7, new StorageController().GameRoot.Get("Level", 0));
    }

    [Fact]
    public void Cloud_save_replaces_the_game_only_if_it_is_valid()
    {
        var cloud = new StorageDictionary();
        cloud.GetStorageDict("GameRoot").Set("Level", 9);
        var future = new StorageDictionary();
        future.GetStorageDict("GameRoot").Set("_migration_version_", 1000);
        var noGame = new StorageDictionary();
        noGame.Set("GameRoot", "text");

        _controller.LoadCloudStorage(StorageController.StorageToString(cloud));
        Assert.ThrowsAny<Exception>(() => _controller.LoadCloudStorage("nonsense"));
        Assert.ThrowsAny<Exception>(() => _controller.LoadCloudStorage(StorageController.StorageToString(future)));
        Assert.ThrowsAny<Exception>(() => _controller.LoadCloudStorage(StorageController.StorageToString(noGame)));
        _controller.Save();
        Assert.Equal(9, new StorageController().GameRoot.Get("Level", 0));

        _controller.LoadCloudStorage("");
        Assert.Equal(["_migration_version_"], _controller.GameRoot.InternalDictionary.Keys);
    }

    [Theory]
    [InlineData("ewA=", true)]
    [InlineData("bg==", false)]
    [InlineData("WwA=", false)]
    [InlineData("", false)]
    [InlineData("no Base64", false)]
    public void Every_text_gives_a_node_which_is_empty_if_the_text_is_invalid(string text, bool isSaveString)
    {
        Assert.Equal(isSaveString, StorageController.StringToStorage(text, out var node));
        Assert.Empty(node.InternalDictionary);
    }

    [Fact]
    public void Player_is_warned_once_in_each_session_if_saving_fails()
    {
        var titles = new List<string?>();
        var popups = new PopupManager();
        popups.PopupOpenedEvent += request => titles.Add(((GenericPopupRequest)request).Title?.Text!.Translate());
        var session = new StorageWarningHandler(popups, _controller);
        _controller.SerializeEvent += Fail;
        _controller.Save();
        _controller.Save();
        Assert.Equal([Localization.Key("disk_warning_title").Translate()], titles);
        session.Release();
        popups.CloseAllPopups();
        _ = new StorageWarningHandler(popups, _controller);
        Assert.Equal(2, titles.Count);

        // After a successful save, a new session shows no warning.
        popups.CloseAllPopups();
        _controller.SerializeEvent -= Fail;
        _controller.Save();
        _ = new StorageWarningHandler(popups, _controller);
        Assert.Equal(2, titles.Count);

        static void Fail() => throw new InvalidOperationException("Broken manager");
    }
}
