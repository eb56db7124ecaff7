namespace Harborside.Server;

/// <summary>
/// The neighbours of players who play alone. Only the server inside the game has them. They have accounts, profiles and scores like players, and act when
/// the player requests the friend list.
/// </summary>
public sealed class NeighbourService : IService
{
    // The type of gifts that neighbours leave at a building. The name of the building follows.
    private const string BuildingGift = "FriendBuildingInteraction";

    private const int SecondsPerYear = 365 * 24 * 60 * 60;

    // Neighbours leave their next gift when the last one has expired. Less than a day, because players don't come at the same time each day.
    private const int BuildingGiftSeconds = 20 * 60 * 60;

    // How long neighbours take to accept friend requests and to collect gifts.
    private const int SecondsToReact = 20 * 60;

    private readonly GameHost _host;
    private readonly ProfilesTable _profiles;
    private readonly ScoresTable _scores;

    // Empty on a server for several players.
    private readonly IReadOnlyList<Neighbour> _neighbours;

    public NeighbourService(GameHost host)
    {
        _host = host;
        _profiles = new ProfilesTable(host.Database);
        _scores = new ScoresTable(host.Database);
        _neighbours = host.Options.IsEmbedded ? Neighbour.All : [];
        host.Database.Change(() =>
        {
            var added = _neighbours.Sum(neighbour => host.Database.Write(
                "INSERT OR IGNORE INTO accounts (id, name, created, secret) VALUES ($1, $2, 0, x'')", neighbour.Id, neighbour.Name));
            if (added > 0)
                LevelUp(playerLevel: 1);

            // In older versions, players also had friends without accounts.
            host.Database.Write("DELETE FROM friendships WHERE other NOT IN (SELECT id FROM accounts)");
        });
    }

    public IEnumerable<Route> Routes => [];

    private FriendshipsTable Friendships => _host.Get<FriendService>().Friendships;

    private GiftsTable Gifts => _host.Get<FriendService>().Gifts;

    /// <summary>Updates the neighbours, some of whom level up with the player.</summary>
    public void LevelUp(int playerLevel)
    {
        foreach (var neighbour in _neighbours)
        {
            var level = neighbour.GetLevel(playerLevel);
            if (_scores.Find(neighbour.Id)?.XPLevel == level)
                continue;
            var data = new Dictionary<string, string>(_profiles.Find(neighbour.Id)!.CustomProfileData)
            {
                ["AvatarPortrait"] = $"{neighbour.Portrait}",
                ["AvatarBackground"] = $"{neighbour.Portrait % 5}",
                ["VisitingIslandFlags"] = neighbour.Emergencies,
                [VisitingGameProfileData.DataVersionKey] = "0",
            };
            _profiles.Set(neighbour.Id, level, data, DateTimeOffset.UnixEpoch);

            // Players have no fully upgraded buildings at the first levels.
            var upgrades = Math.Max(0, level - 4);
            _scores.Set(LeaderboardService.CreateEntry(neighbour.Id, level, upgrades, upgrades * upgrades / 5, level * level * 12 / 5));
        }
    }

    /// <summary>Lets the neighbours accept friend requests, visit the player's buildings, and send and collect gifts.</summary>
    public void Act(string user, DateTimeOffset time)
    {
        if (_neighbours.Count == 0)
            return;
        var now = time.ToUnixTimeSeconds();
        var known = Gifts.FindAll(user, now);
        if (Friendships.FindAll(user).Count == 0 && !known.Contains(Neighbour.Wilma.Id))
        {
            Friendships.Set(user, Neighbour.Harg.Id, EGameFriendStatus.IncomingPending, now);
            AddFriend(user, Neighbour.Wilma.Id, now, known);
        }
        var buildings = _host.Get<ProfileService>().GetFriendBuildings(user);
        foreach (var (other, status, since) in Friendships.FindAll(user))
        {
            if (status is EGameFriendStatus.OutgoingPending && since <= now - SecondsToReact)
                AddFriend(user, other, now, known);
            else if (status is EGameFriendStatus.Friends && buildings.Count > 0
                && !known[other].Any(gift => gift.InitiatorUserId == other && gift.GiftType.StartsWith(BuildingGift)))
                Gifts.Add(other, user, $"{BuildingGift}/{buildings[Random.Shared.Next(buildings.Count)]}", now, BuildingGiftSeconds);
        }
        Gifts.RedeemSent(user, now - SecondsToReact);
    }

    /// <summary>Makes a neighbour the player's friend. The first time, the neighbour sends a gift.</summary>
    private void AddFriend(string user, string neighbour, long now, ILookup<string, TavrinGameGift> known)
    {
        Friendships.Set(user, neighbour, EGameFriendStatus.Friends, now);
        if (!known.Contains(neighbour))
            Gifts.Add(neighbour, user, "NewFriend", now, SecondsPerYear);
    }
}
