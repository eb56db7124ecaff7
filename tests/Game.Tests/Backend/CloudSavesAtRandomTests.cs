namespace Harborside.Game.Tests.Backend;

/// <summary>
/// Players do random things on several computers that are on at the same time, with a bad connection. Run more sequences with
/// SEEDS=1-200 ./test -class "*AtRandomTests"
/// </summary>
public sealed class CloudSavesAtRandomTests
{
    private static readonly string[] Computers = ["desktop", "laptop", "tablet"], Names = ["Wilma", "Theo"];

    public static TheoryData<int> Seeds() => RandomSeeds.Get(last: 2);

    [Theory]
    [MemberData(nameof(Seeds))]
    public void Player_with_three_computers_loses_nothing_without_a_question(int seed) => Play(seed, players: 1, computers: 3);

    [Theory]
    [MemberData(nameof(Seeds))]
    public void Players_who_share_two_computers_lose_nothing_without_a_question(int seed) => Play(seed, players: 2, computers: 2);

    private static void Play(int seed, int players, int computers)
    {
        var random = new Random(seed);
        using var towns = new TownPlayers();
        using var proxy = new LossyProxy(towns.Address, seed);
        towns.Address = proxy.Address;
        var running = new HashSet<string>();
        for (var step = 0; step < 40; step++)
        {
            var computer = Computers[random.Next(computers)];
            var isNew = running.Add(computer);
            (proxy.LostRequests, proxy.LostAnswers) = (0, 0);
            if (isNew)
                towns.Play($"{computer}: start{(step > 5 && random.Next(5) == 0 ? " offline" : "")}");
            if (isNew || random.Next(6) == 0)
                towns.Play($"{computer}: connect, sign-in {Names[random.Next(players)]}");
            if (random.Next(2) == 0)
                (proxy.LostRequests, proxy.LostAnswers) = (0.2 * random.NextDouble(), 0.3 * random.NextDouble());
            towns.Play($"{computer}: answer {(random.Next(2) == 0 ? "keep" : "load")}, play {step}, wait {random.Next(1, 150)}");
            if (random.Next(4) == 0)
            {
                towns.Play($"{computer}: {(random.Next(2) == 0 ? "kill" : "quit")}");
                running.Remove(computer);
            }
        }
    }
}
