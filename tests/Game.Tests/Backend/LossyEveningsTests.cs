using System.Reflection;
using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.Device;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Protocol;

namespace Harborside.Game.Tests.Backend;

/// <summary>One player, three computers, a bad line. What he did in an evening may be in the drawer in the end, but never nowhere.</summary>
public sealed class LossyEveningsTests : IDisposable
{
    private const string Nowhere = "http://127.0.0.1:9";

    private readonly MultiDevicePlayers _players = new();

    private static Model Model => MultiDevicePlayers.Model;

    private static CloudStorage CloudStorage => Model.Forever.GameServer.TavrinServer.CloudStorage;

    /// <summary>Codes that were redeemed in the town that is played: each evening leaves one.</summary>
    private static HashSet<string> Marks => (HashSet<string>)typeof(DeepLinkingManager)
        .GetField("_redeemed", BindingFlags.Instance | BindingFlags.NonPublic)!.GetValue(Model.Game!.Get<DeepLinkingManager>())!;

    public void Dispose() => _players.Dispose();

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void No_evening_is_lost(int seed)
    {
        var random = new Random(seed);
        using var line = new LossyProxy(_players.Host.Address, seed);
        HashSet<string> known = ["desktop"];
        List<string> evenings = [];
        _players.StartOn("desktop", server: line.Address);
        _players.SignUp("Wilma");
        Play();
        while (evenings.Count < 8)
        {
            string[] computers = ["desktop", "laptop", "tablet"];
            var computer = computers[random.Next(3)];
            var isNew = known.Add(computer);
            (line.LostRequests, line.LostAnswers) = isNew ? (0, 0) : (random.NextDouble() * 0.3, random.NextDouble() * 0.5);
            _players.StartOn(computer, TimeSpan.FromMinutes(random.Next(1, 900)), !isNew && random.Next(4) == 0 ? Nowhere : line.Address);
            if (isNew)
            {
                // What he does before his own town is there, he does in none.
                _players.SignIn("Wilma");
                _players.PlayUntil(() => !Loader.IsLoading);
            }
            Wait(random.Next(0, 60));
            if (random.Next(3) > 0)
                Answer(isLocal: random.Next(2) == 0);
            Play();
        }

        // The line is good again, and he looks at each computer.
        Assert.NotEqual(0, line.Lost);
        (line.LostRequests, line.LostAnswers) = (0, 0);
        foreach (var computer in known.Concat(known))
        {
            _players.StartOn(computer, TimeSpan.FromHours(1), line.Address);
            _players.PlayUntil(() => CloudStorage.HasRead);
            Wait(20);
            Answer(isLocal: true);
            Wait(20);
        }
        Assert.Empty(evenings.Except(Marks.Concat(OpenDrawer().SelectMany(Read))));

        void Play()
        {
            var mark = $"evening {evenings.Count}";
            _players.Touch();
            Marks.Add(mark);
            if (Model.Game!.XPLevel.Level == 1)
                Model.Game.Balance.EarnCurrencies(new Currency(CurrencyType.XP, 100), CurrenciesEarnedReason.Unknown);
            Model.StorageController.Save();
            Wait(random.Next(0, 10));
            evenings.Add(mark);
        }
    }

    private static HashSet<string> Read(TavrinCloudSaveData town)
    {
        Assert.True(StorageController.StringToStorage(TavrinStringCompression.Unpack(town.GamePayloadBase64), out var root));
        return root.GetStorageDict("GameRoot").GetStorageDict("DeepLinkingManager").GetHashSet<string>("RedeemedCodes");
    }

    // The game does something in each second.
    private void Wait(int seconds)
    {
        for (var second = 0; second < seconds; second++)
            _players.Pass(1);
    }

    /// <summary>Chooses between two towns, if he is asked.</summary>
    private void Answer(bool isLocal)
    {
        if (Model.Game!.PopupManager.OpenedPopupRequests.OfType<CloudStorageConflictPopupRequest>().SingleOrDefault() is not { } question)
            return;
        var isOver = false;
        (isLocal ? question.LocalAction : question.RemoteAction)(Close, Close);
        _players.PlayUntil(() => isOver);
        Wait(5);
        _players.PlayUntil(() => !Loader.IsLoading);

        void Close()
        {
            isOver = true;
            Model.Game!.PopupManager.ClosePopup(question);
        }
    }

    private List<TavrinCloudSaveData> OpenDrawer()
    {
        IReadOnlyList<TavrinCloudSaveData>? lines = null;
        CloudStorage.Archive.GetAll(all => lines = all, () => Assert.Fail("The drawer can't be reached"));
        _players.PlayUntil(() => lines != null);
        var towns = new List<TavrinCloudSaveData>();
        foreach (var line in lines!)
            CloudStorage.Archive.Get(line, towns.Add, () => Assert.Fail("It is gone"));
        _players.PlayUntil(() => towns.Count == lines.Count);
        return towns;
    }
}
