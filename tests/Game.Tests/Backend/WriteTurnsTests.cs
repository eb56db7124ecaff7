using System.Net;
using Harborside.Server;

namespace Harborside.Game.Tests.Backend;

public sealed class WriteTurnsTests
{
    [Fact]
    public void Household_with_many_changes_does_not_keep_another_one_waiting_for_all_of_them()
    {
        const int Changes = 20;
        using var server = new TestServer();
        var other = FindOther(server, "10.0.0.1");
        List<string> order = [];
        List<Thread> threads = [];

        // Keeps the others waiting until all have begun.
        server.Database.Change(() =>
        {
            for (var change = 0; change < Changes; change++)
                Begin("10.0.0.1");
            Begin(other);
        });
        threads.ForEach(thread => thread.Join());
        Assert.InRange(order.IndexOf(other), 0, Changes / 2);

        void Begin(string address)
        {
            var thread = new Thread(() =>
            {
                using var household = server.Database.Turns.Begin(Caller.Of(IPAddress.Parse(address)));
                server.Database.Change(() =>
                {
                    order.Add(address);
                    Thread.Sleep(5);
                });
            });
            thread.Start();
            threads.Add(thread);
            Polling.Until(() => thread.ThreadState.HasFlag(ThreadState.WaitSleepJoin), () => Thread.Sleep(1));
        }
    }

    [Fact]
    public async Task Players_can_sign_in_while_requests_of_others_wait_for_the_database()
    {
        string[] households = ["10.0.0.1", "10.0.0.2", "10.0.0.3"];
        using var server = new TestServer(options: new() { TransferTimeout = TimeSpan.FromMinutes(5) });
        var home = FindOther(server, households);
        using var clients = new ProxiedClients(server);
        using var end = new ManualResetEventSlim();
        await clients.SignUpAsync("Wilma", home);

        foreach (var household in households)
            new Thread(() => TakeTurn(household)).Start();
        var waiting = households.SelectMany(household => Enumerable.Range(0, 4).Select(_ => clients.SignInAsync("Wilma", household))).ToList();

        // Until the server has admitted as many of them as it can.
        await Task.Delay(300, TestContext.Current.CancellationToken);
        try
        {
            await clients.SignInAsync("Wilma", home).WaitAsync(TimeSpan.FromMinutes(1), TestContext.Current.CancellationToken);
        }
        finally
        {
            end.Set();
            await Task.WhenAll(waiting);
        }

        void TakeTurn(string address)
        {
            using var household = server.Database.Turns.Begin(Caller.Of(IPAddress.Parse(address)));
            lock (server.Database.Turns.Current)
                end.Wait();
        }
    }

    // Another household that doesn't have the same lock as one of these by chance.
    private static string FindOther(TestServer server, params string[] households)
    {
        var locks = households.Select(GetLock).ToList();
        return Enumerable.Range(1, 100).Select(number => $"10.0.1.{number}").First(address => !locks.Contains(GetLock(address)));

        Lock GetLock(string address)
        {
            using var household = server.Database.Turns.Begin(Caller.Of(IPAddress.Parse(address)));
            return server.Database.Turns.Current;
        }
    }
}
