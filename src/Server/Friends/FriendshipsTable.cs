namespace Harborside.Server;

/// <summary>A friendship or friend request, from the view of one of the two players.</summary>
internal sealed record Friendship(string Other, EGameFriendStatus Status, long Since);

/// <summary>The friendships and friend requests, with a row for each of the two players, and the players' invite codes.</summary>
internal sealed class FriendshipsTable(Database database)
{
    public List<Friendship> FindAll(string user) => database.Read(
        "SELECT other, status, since FROM friendships WHERE user = $1 ORDER BY since, other",
        row => new Friendship(row.GetString(0), (EGameFriendStatus)row.GetInt32(1), row.GetInt64(2)),
        user);

    public EGameFriendStatus Find(string user, string other) => database.Read(
        "SELECT status FROM friendships WHERE user = $1 AND other = $2", row => (EGameFriendStatus)row.GetInt32(0), user, other)
        .DefaultIfEmpty(EGameFriendStatus.None).Single();

    public int CountFriends(string user) => database.Read(
        "SELECT count(*) FROM friendships WHERE user = $1 AND status = $2", row => row.GetInt32(0), user, (int)EGameFriendStatus.Friends).Single();

    /// <summary>Sets the status for the first player, and the matching one for the other: the request that one has sent, the other has received.</summary>
    public void Set(string user, string other, EGameFriendStatus status, long since)
    {
        var matching = status switch
        {
            EGameFriendStatus.OutgoingPending => EGameFriendStatus.IncomingPending,
            EGameFriendStatus.IncomingPending => EGameFriendStatus.OutgoingPending,
            _ => status,
        };
        database.Write("INSERT OR REPLACE INTO friendships VALUES ($1, $2, $3, $5), ($2, $1, $4, $5)", user, other, (int)status, (int)matching, since);
    }

    /// <summary>Deletes the rows of both players.</summary>
    public void Delete(string user, string other) => database.Write(
        "DELETE FROM friendships WHERE (user = $1 AND other = $2) OR (user = $2 AND other = $1)", user, other);

    public string? FindCode(string user) =>
        database.Read("SELECT code FROM friend_codes WHERE user = $1", row => row.GetString(0), user).SingleOrDefault();

    public string? FindUser(string code) =>
        database.Read("SELECT user FROM friend_codes WHERE code = $1", row => row.GetString(0), code).SingleOrDefault();

    public void AddCode(string user, string code) => database.Write("INSERT INTO friend_codes VALUES ($1, $2)", user, code);
}
