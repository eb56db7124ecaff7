using System.Collections.Concurrent;
using System.Runtime.ExceptionServices;
using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.Persistence;
using Harborside.Protocol;

namespace Harborside.Game.Tests.Backend;

/// <summary>
/// Plays on several computers at the same time, as a text says: "laptop: start, play 2". Each "play" leaves a mark in the town. After every step, all marks
/// must still be where they were, unless the player has chosen another town.
/// </summary>
internal sealed class TownPlayers : IDisposable
{
    private const string UnreachableServer = "http://127.0.0.1:9";

    private readonly MultiDevicePlayers _players = new();
    private readonly Dictionary<string, Computer> _computers = [];
    private readonly HashSet<string> _givenUp = [];
    private readonly List<string> _steps = [];
    private readonly HashSet<string> _names = [];
    private byte[] _copy = [];
    private string _linkCode = "";
    private Dictionary<string, HashSet<string>> _cloud = [];

    public TownPlayers() => Address = _players.Host.Address;

    /// <summary>The address of the server for all computers that are started from now on.</summary>
    public string Address { get; set; }

    /// <summary>How often the players had to choose between two towns.</summary>
    public int Questions { get; private set; }

    private static Model Model => MultiDevicePlayers.Model;

    private static TavrinServer Server => Model.Forever.GameServer.TavrinServer;

    private static StorageDictionary Marks => Model.StorageController.GameRoot.GetStorageDict("Marks");

    private static string SaveFile => Path.Combine(Application.Current.DataFolder, "Storage", "Data1");

    private static CloudStorageConflictPopupRequest? Question =>
        Model.Game?.PopupManager.OpenedPopupRequests.OfType<CloudStorageConflictPopupRequest>().SingleOrDefault();

    public void Dispose()
    {
        foreach (var computer in _computers.Values)
            computer.Dispose();
        _players.Dispose();
    }

    /// <summary>Carries out all steps, such as "desktop: start, play 1, quit; laptop: start".</summary>
    public void Play(string steps)
    {
        foreach (var part in steps.Split("; "))
        {
            var name = part.Split(": ")[0];
            foreach (var step in part.Split(": ")[1].Split(", "))
                Play(name, step);
        }
    }

    private void Play(string name, string step)
    {
        _steps.Add($"{name}: {step}");
        if (!_computers.TryGetValue(name, out var computer))
            _computers[name] = computer = new Computer(_players);
        try
        {
            computer.Do(players =>
            {
                Play(players, name, step.Split(' ')[0], step.Split(' ')[^1]);
                if (Loader.LastSceneRequest == null || step is "quit" or "kill")
                    return;
                var marks = Marks.InternalDictionary.Keys.ToHashSet();
                AssertNotLost(computer.Marks, marks);
                computer.Marks = marks;
            });
            var cloud = ReadCloudSaves();
            foreach (var (user, marks) in _cloud)
                AssertNotLost(marks, cloud.GetValueOrDefault(user, []));
            _cloud = cloud;
        }
        catch (Exception exception)
        {
            throw new InvalidOperationException($"{exception.Message}\nafter {string.Join(", ", _steps)}", exception);
        }
    }

    private void Play(MultiDevicePlayers players, string name, string step, string value)
    {
        switch (step)
        {
            case "start":
                players.StartOn(name, TimeSpan.FromMinutes(5), value switch { "offline" => UnreachableServer, "alone" => "", _ => Address });
                Wait(5);
                break;
            case "quit":
                players.Restart(TimeSpan.Zero);
                break;
            case "kill":
                players.Kill();
                break;
            case "clock":
                players.MoveClock(TimeSpan.FromMinutes(int.Parse(value, null)));
                break;
            case "copy":
                _copy = File.ReadAllBytes(SaveFile);
                break;
            case "restore":
                File.WriteAllBytes(SaveFile, _copy);
                _computers[name].Marks.Clear();
                break;
            case "damage":
                // The game then loads the previous save, which is the copy.
                File.WriteAllBytes(SaveFile, []);
                File.WriteAllBytes(Path.Combine(Path.GetDirectoryName(SaveFile)!, $"previous_{Path.GetFileName(SaveFile)}"), _copy);
                _computers[name].Marks.Clear();
                break;
            case "disconnect":
                ServerAddresses.Current.UseOnly(UnreachableServer);
                break;
            case "connect":
                ServerAddresses.Current.UseOnly(Address);
                break;
            case "sign-in":
                if (Server.IsAuthenticated)
                    Server.SignOut();
                if (_names.Add(value))
                    players.SignUp(value);
                else
                    players.SignIn(value);
                Wait(3);
                break;
            case "sign-out":
                Server.SignOut();
                break;
            case "code":
                string? code = null;
                Server.API.UsersAPI.GetAccountLinkCode(response => code = response.LinkCode!.Code, error => Assert.Fail(error.ErrorMessage));
                players.PlayUntil(() => code != null);
                _linkCode = code!;
                break;
            case "link":
                var hasAnswered = false;
                Server.LinkAccount(_linkCode, _ => hasAnswered = true, _ => hasAnswered = true);
                players.PlayUntil(() => hasAnswered);
                break;
            case "play":
                players.SimulateInput();
                Marks.Set(value, true);
                Model.StorageController.Save();
                players.PlayUntil(() => !Server.CloudStorage.IsPushing);
                Wait(1);
                break;
            case "wait":
                Wait(int.Parse(value, null));
                break;
            case "answer":
                if (Question != null)
                    Play(players, name, value, "");
                break;
            case "asked":
                players.PlayUntil(() => Question != null);
                break;
            case "free":
                Assert.Null(Question);
                break;
            case "keep":
                // There is no cloud save if somebody else has signed in since the question. Then the answer changes nothing.
                Answer(request => request.LocalAction, Server.CloudStorage.LastCloudGameState?.SaveGameBlob);
                break;
            case "load":
                Answer(
                    request => request.RemoteAction,
                    TavrinStringCompression.Pack(StorageController.StorageToString(Model.StorageController.CloudStorageRoot)));
                Assert.Null(Model.StorageController.DamageNotice);
                break;
            case "town":
                Assert.Equal(value, string.Concat(Marks.InternalDictionary.Keys.Order()));
                break;
            default:
                throw new ArgumentException(step);
        }

        void Answer(Func<CloudStorageConflictPopupRequest, CloudStorageConflictPopupRequest.ConflictResolutionCallback> choice, string? other)
        {
            var question = Question!;
            Questions++;
            if (other != null)
                _givenUp.UnionWith(ReadMarks(other));
            choice(question)(() => Model.Game!.PopupManager.ClosePopup(question));
            players.PlayUntil(() => !Loader.IsLoading && Model.Game != null && !Server.CloudStorage.IsPushing);
            Wait(3);
        }

        void Wait(int seconds)
        {
            for (var second = 0; second < seconds; second++)
                players.Pass(1);
            players.PlayUntil(() => !Loader.IsLoading && Model.Game != null);
        }
    }

    private void AssertNotLost(HashSet<string> before, HashSet<string> after) => Assert.Empty(before.Except(after).Except(_givenUp));

    private Dictionary<string, HashSet<string>> ReadCloudSaves() => _players.Host.Database.Read(
        "SELECT user, payload FROM saves", row => (row.GetString(0), ReadMarks(Convert.ToBase64String(row.GetFieldValue<byte[]>(1))))).ToDictionary();

    private static HashSet<string> ReadMarks(string save)
    {
        Assert.True(StorageController.StringToStorage(TavrinStringCompression.Unpack(save), out var town));
        return [.. town.GetStorageDict("GameRoot").GetStorageDict("Marks").InternalDictionary.Keys];
    }

    private sealed class Computer : IDisposable
    {
        private readonly BlockingCollection<Action> _work = [];
        private readonly Thread _thread;
        private MultiDevicePlayers? _players;

        public Computer(MultiDevicePlayers others)
        {
            _thread = new Thread(() =>
            {
                foreach (var work in _work.GetConsumingEnumerable())
                    work();
            });
            _thread.Start();
            Do(_ => _players = new MultiDevicePlayers(others));
        }

        /// <summary>The marks in the town on this computer.</summary>
        public HashSet<string> Marks { get; set; } = [];

        public void Do(Action<MultiDevicePlayers> action)
        {
            using var hasEnded = new ManualResetEventSlim();
            Exception? error = null;
            _work.Add(() =>
            {
                try
                {
                    action(_players!);
                }
                catch (Exception exception)
                {
                    error = exception;
                }
                hasEnded.Set();
            });
            hasEnded.Wait();
            if (error != null)
                ExceptionDispatchInfo.Throw(error);
        }

        public void Dispose()
        {
            Do(players => players.Dispose());
            _work.CompleteAdding();
            _thread.Join();
            _work.Dispose();
        }
    }
}
