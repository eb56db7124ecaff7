namespace Harborside.Server;

/// <summary>
/// Lets simulated players act when a player requests the friend list: they accept friend requests, visit the player's buildings, and send and collect
/// gifts.
/// </summary>
internal sealed class NeighbourActions(GameHost host, FriendshipsTable friendships, GiftsTable gifts)
{
    // The type of gifts that neighbours leave at a building. The name of the building follows.
    private const string BuildingGift = "FriendBuildingInteraction";

    private const int SecondsPerYear = 365 * 24 * 60 * 60;

    // Neighbours leave their next gift when the last one has expired. Less than a day, because players don't come at the same time each day.
    private const int BuildingGiftSeconds = 20 * 60 * 60;

    // How long neighbours take to accept friend requests and to collect gifts.
    private const int SecondsToReact = 20 * 60;

    public void Run(string user, DateTimeOffset time)
    {
        var now = time.ToUnixTimeSeconds();
        var known = gifts.FindAll(user, now);
        if (IsNew(user, known))
        {
            friendships.Set(user, Neighbour.Harg.Id, EGameFriendStatus.IncomingPending, now);
            AddFriend(user, Neighbour.Wilma.Id, now, known);
        }
        var buildings = host.Get<ProfileService>().GetFriendBuildings(user);
        foreach (var (other, status, since) in friendships.FindAll(user).Where(friendship => LeaderboardBots.IsSimulated(friendship.Other)))
        {
            if (status is EGameFriendStatus.OutgoingPending && since <= now - SecondsToReact)
                AddFriend(user, other, now, known);
            else if (status is EGameFriendStatus.Friends && buildings.Count > 0
                && !known[other].Any(gift => gift.InitiatorUserId == other && gift.GiftType.StartsWith(BuildingGift)))
                gifts.Add(other, user, $"{BuildingGift}/{buildings[Random.Shared.Next(buildings.Count)]}", now, BuildingGiftSeconds);
        }
        gifts.RedeemForNeighbours(user, now - SecondsToReact);
    }

    // There may be requests from and to other players already, because the first request for the friend list can get lost.
    private bool IsNew(string user, ILookup<string, TavrinGameGift> known) => !known.Contains(Neighbour.Wilma.Id)
        && friendships.FindAll(user).All(friendship => friendship.Status is not EGameFriendStatus.Friends && !LeaderboardBots.IsSimulated(friendship.Other));

    /// <summary>Makes a neighbour the player's friend. The first time, the neighbour sends a gift.</summary>
    private void AddFriend(string user, string neighbour, long now, ILookup<string, TavrinGameGift> known)
    {
        friendships.Set(user, neighbour, EGameFriendStatus.Friends, now);
        if (!known.Contains(neighbour))
            gifts.Add(neighbour, user, "NewFriend", now, SecondsPerYear);
    }
}
