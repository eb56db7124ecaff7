using System.Text;

namespace Harborside.Server;

/// <summary>
/// Lets simulated players act when a player requests the friend list: they accept friend requests, visit the player's buildings, and send and collect
/// gifts.
/// </summary>
internal sealed class NeighbourActions(GameHost host, FriendshipsTable friendships, GiftsTable gifts)
{
    // Other requests can't write meanwhile. So if there is more to do, such as for many linked accounts, the rest is done next time.
    private const int MaxActions = 30, MaxCollectedGifts = 50;

    // The type of gifts that neighbours leave at a building. The name of the building follows.
    private const string BuildingGift = "FriendBuildingInteraction";

    // How long neighbours take to accept friend requests and to collect gifts.
    private static readonly TimeSpan ReactionTime = TimeSpan.FromMinutes(20);

    public void Run(string user, DateTimeOffset now)
    {
        // There may be requests from and to other players already, for example those of a class that begins together.
        if (friendships.FindAll(user).All(
                friendship => friendship.Status is not EGameFriendStatus.Friends && !LeaderboardBots.IsSimulated(friendship.Other))
            && gifts.FindAll(user, Neighbour.Wilma.Id, now.ToUnixTimeSeconds()).Count == 0)
        {
            AddFirstNeighbours(user, now.ToUnixTimeSeconds());
        }
        ActAsFriends(user, now);
    }

    /// <summary>Gives a new player a first friend and a first friend request.</summary>
    private void AddFirstNeighbours(string user, long now)
    {
        friendships.Set(user, Neighbour.Harg.Id, EGameFriendStatus.IncomingPending, now);
        AddNeighbour(user, Neighbour.Wilma.Id, now, now);
    }

    /// <summary>Makes a neighbour the player's friend. The first time, the neighbour sends a gift.</summary>
    private void AddNeighbour(string user, string neighbour, long since, long now)
    {
        friendships.Set(user, neighbour, EGameFriendStatus.Friends, since);
        if (gifts.FindAll(user, neighbour, now).Count == 0)
            gifts.Add(neighbour, user, "NewFriend", now, (long)TimeSpan.FromDays(365).TotalSeconds);
    }

    private void ActAsFriends(string user, DateTimeOffset now)
    {
        var latestToHandle = (now - ReactionTime).ToUnixTimeSeconds();
        var buildings = host.Get<ProfileService>().GetFriendBuildings(user)
            .Where(building => building.Length < GiftsTable.MaxTypeLength / 2 && Ascii.IsValid(building)).ToList();

        // Each neighbour visits one of the player's buildings once a day and leaves a gift there.
        var visitors = gifts.FindNeighbours(user, BuildingGift, now.ToUnixTimeSeconds());
        var actions = 0;
        foreach (var friendship in friendships.FindAll(user).Where(friendship => LeaderboardBots.IsSimulated(friendship.Other)))
        {
            // Times in the future were written while the server's clock was ahead.
            if (friendship.Status is EGameFriendStatus.OutgoingPending
                && (friendship.Since <= latestToHandle || friendship.Since > now.ToUnixTimeSeconds()))
                AddNeighbour(user, friendship.Other, friendship.Since, now.ToUnixTimeSeconds());
            else if (friendship.Status is EGameFriendStatus.Friends && buildings.Count > 0 && !visitors.Contains(friendship.Other))
                LeaveGift(user, friendship.Other, buildings, now.ToUnixTimeSeconds());
            else
                continue;
            if (++actions == MaxActions)
                break;
        }
        gifts.RedeemForNeighbours(user, latestToHandle, now.ToUnixTimeSeconds(), MaxCollectedGifts);
    }

    private void LeaveGift(string user, string neighbour, IReadOnlyList<string> buildings, long now)
    {
        // The next gift comes when the last one has expired. Less than a day, because players don't come at the same time each day.
        const int LifetimeSeconds = 20 * 60 * 60;
        gifts.Add(neighbour, user, $"{BuildingGift}/{buildings[Random.Shared.Next(buildings.Count)]}", now, LifetimeSeconds);
    }
}
