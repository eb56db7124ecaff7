using System.Reflection;
using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.Device;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Protocol;

namespace Harborside.Game.Tests.Backend;

/// <summary>
/// One player uses three computers with an unreliable connection. In the end, the progress of each session is in the current save or in the
/// archive.
/// </summary>
public sealed class LossyConnectionTests : IDisposable
{
    private const string UnreachableServer = "http://127.0.0.1:9";

    private readonly MultiDevicePlayers _players = new();

    private static Model Model => MultiDevicePlayers.Model;

    private static CloudStorage CloudStorage => Model.Forever.GameServer.TavrinServer.CloudStorage;

    /// <summary>The redeemed codes of the current save. Each session adds one, so that its progress can be recognised.</summary>
    private static HashSet<string> RedeemedCodes => (HashSet<string>)typeof(DeepLinkingManager)
        .GetField("_redeemed", BindingFlags.Instance | BindingFlags.NonPublic)!.GetValue(Model.Game!.Get<DeepLinkingManager>())!;

    public void Dispose() => _players.Dispose();

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Progress_of_every_session_is_in_the_current_save_or_in_the_archive(int seed)
    {
        var random = new Random(seed);
        using var proxy = new LossyProxy(_players.Host.Address, seed);
        HashSet<string> usedComputers = ["desktop"];
        List<string> sessions = [];
        _players.StartOn("desktop", server: proxy.Address);
        _players.SignUp("Wilma");
        Play();
        while (sessions.Count < 8)
        {
            string[] computers = ["desktop", "laptop", "tablet"];
            var computer = computers[random.Next(3)];
            var isNew = usedComputers.Add(computer);
            (proxy.LostRequests, proxy.LostAnswers) = isNew ? (0, 0) : (random.NextDouble() * 0.3, random.NextDouble() * 0.5);
            _players.StartOn(computer, TimeSpan.FromMinutes(random.Next(1, 900)), !isNew && random.Next(4) == 0 ? UnreachableServer : proxy.Address);
            if (isNew)
            {
                // The player signs in first and waits until the cloud save is loaded.
                _players.SignIn("Wilma");
                _players.PlayUntil(() => !Loader.IsLoading);
            }
            Wait(random.Next(0, 60));
            if (random.Next(3) > 0)
                ResolveConflict(isLocal: random.Next(2) == 0);
            Play();
        }

        // The connection is reliable again, and the player starts the game on each computer twice.
        Assert.NotEqual(0, proxy.Lost);
        (proxy.LostRequests, proxy.LostAnswers) = (0, 0);
        foreach (var computer in usedComputers.Concat(usedComputers))
        {
            _players.StartOn(computer, TimeSpan.FromHours(1), proxy.Address);
            _players.PlayUntil(() => CloudStorage.HasRead);
            Wait(20);
            ResolveConflict(isLocal: true);
            Wait(20);
        }
        Assert.Empty(sessions.Except(RedeemedCodes.Concat(ReadArchive().SelectMany(Read))));

        void Play()
        {
            var code = $"session {sessions.Count}";
            _players.SimulateInput();
            RedeemedCodes.Add(code);
            if (Model.Game!.XPLevel.Level == 1)
                Model.Game.Balance.EarnCurrencies(new Currency(CurrencyType.XP, 100), CurrenciesEarnedReason.Unknown);
            Model.StorageController.Save();
            Wait(random.Next(0, 10));
            sessions.Add(code);
        }
    }

    /// <summary>Without the account's data, no save is uploaded. Without the code, the player can't invite friends.</summary>
    [Theory]
    [InlineData("users/getCurrentMasterUser")]
    [InlineData("gamefriends/v1/getInviteCode")]
    public void Game_soon_requests_again_what_was_lost_at_the_start(string path)
    {
        using var proxy = new LossyProxy(_players.Host.Address, seed: 1);
        _players.StartOn("desktop", server: proxy.Address);
        _players.SignUp("Wilma");
        Model.Forever.GameServer.TavrinServer.FriendCode = null;
        proxy.LostPath = path;
        _players.StartOn("desktop", server: proxy.Address);
        var server = Model.Forever.GameServer.TavrinServer;
        _players.PlayUntil(() => server.API.IsAuthenticated && proxy.Lost > 0);
        Assert.False(IsComplete());

        proxy.LostPath = null;
        var start = AntiCheatDateTime.UtcNow;
        Polling.Until(IsComplete, () =>
        {
            Thread.Sleep(2);
            _players.Pass(0.5);
        });
        Assert.InRange(AntiCheatDateTime.UtcNow - start, TimeSpan.Zero, TimeSpan.FromMinutes(2));

        bool IsComplete() => server is { IsAuthenticated: true, FriendCode: not null };
    }

    /// <summary>Until then, a shared computer can show the town of the previous player.</summary>
    [Fact]
    public void Game_soon_requests_the_cloud_save_again_if_it_was_lost_at_the_start()
    {
        using var proxy = new LossyProxy(_players.Host.Address, seed: 1);
        _players.StartOn("desktop", server: proxy.Address);
        _players.SignUp("Wilma");
        proxy.LostPath = "cloudsaving/v2/getCloudSave";
        _players.StartOn("desktop", server: proxy.Address);
        _players.PlayUntil(() => proxy.Lost > 0);
        proxy.LostPath = null;

        _players.SimulateInput();
        var start = AntiCheatDateTime.UtcNow;
        Polling.Until(() => CloudStorage.HasRead, () =>
        {
            Thread.Sleep(2);
            _players.Pass(0.1);
        });
        Assert.InRange(AntiCheatDateTime.UtcNow - start, TimeSpan.Zero, TimeSpan.FromSeconds(20));
    }

    /// <summary>A cloud save replaces a town of level 1 without a question, but not if it is only an earlier save of the same town.</summary>
    [Fact]
    public void New_player_keeps_the_progress_since_a_save_whose_response_was_lost()
    {
        using var proxy = new LossyProxy(_players.Host.Address, seed: 1);
        _players.StartOn("desktop", server: proxy.Address);
        _players.SignUp("Wilma");
        _players.PlayUntil(() => !CloudStorage.IsPushing);
        proxy.LostPath = "cloudsaving/v2/updateCloudSave";
        Play("lost");
        proxy.LostPath = null;
        Play("later");
        Wait(20);
        _players.PlayUntil(() => !Loader.IsLoading && !CloudStorage.IsPushing);
        Assert.Equal(["later", "lost"], RedeemedCodes.Order());

        void Play(string code)
        {
            _players.SimulateInput();
            RedeemedCodes.Add(code);
            Model.StorageController.Save();
            _players.PlayUntil(() => !CloudStorage.IsPushing);
        }
    }

    private static HashSet<string> Read(TavrinCloudSaveData save)
    {
        Assert.True(StorageController.StringToStorage(TavrinStringCompression.Unpack(save.GamePayloadBase64), out var root));
        return root.GetStorageDict("GameRoot").GetStorageDict("DeepLinkingManager").GetHashSet<string>("RedeemedCodes");
    }

    // Runs one frame for each second.
    private void Wait(int seconds)
    {
        for (var second = 0; second < seconds; second++)
            _players.Pass(1);
    }

    /// <summary>Chooses the local or the cloud save, if the game asks.</summary>
    private void ResolveConflict(bool isLocal)
    {
        if (Model.Game!.PopupManager.OpenedPopupRequests.OfType<CloudStorageConflictPopupRequest>().SingleOrDefault() is not { } conflict)
            return;
        var isOver = false;
        (isLocal ? conflict.LocalAction : conflict.RemoteAction)(Close, Close);
        _players.PlayUntil(() => isOver);
        Wait(5);
        _players.PlayUntil(() => !Loader.IsLoading);

        void Close()
        {
            isOver = true;
            Model.Game!.PopupManager.ClosePopup(conflict);
        }
    }

    private List<TavrinCloudSaveData> ReadArchive()
    {
        IReadOnlyList<TavrinCloudSaveData>? entries = null;
        CloudStorage.Archive.GetAll(all => entries = all, () => Assert.Fail("The archive can't be reached"));
        _players.PlayUntil(() => entries != null);
        var saves = new List<TavrinCloudSaveData>();
        foreach (var entry in entries!)
            CloudStorage.Archive.Get(entry, saves.Add, () => Assert.Fail("An archived save is missing"));
        _players.PlayUntil(() => saves.Count == entries.Count);
        return saves;
    }
}
