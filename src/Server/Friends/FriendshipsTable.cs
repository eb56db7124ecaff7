namespace Harborside.Server;

/// <summary>A friendship or friend request, from the view of one of the two players.</summary>
internal sealed record Friendship(string Other, EGameFriendStatus Status, long Since);

/// <summary>The friendships and friend requests, with a row for each of the two players, and the players' invite codes.</summary>
internal sealed class FriendshipsTable
{
    // Friendships and requests of one player.
    private const int MaxOfPlayer = 200;

    private readonly Database _database;

    public FriendshipsTable(Database database)
    {
        _database = database;
        database.Upgrade(
            "friends",
            [new TableLimit("friendships", "user", Rows: MaxOfPlayer), new TableLimit("friend_codes", "user", Rows: 1)],
            """
            CREATE TABLE friendships (
                user TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
                -- The id of an account or of a simulated player.
                other TEXT NOT NULL,
                status INTEGER NOT NULL,
                since INTEGER NOT NULL,
                PRIMARY KEY (user, other)
            ) WITHOUT ROWID;
            CREATE INDEX friendships_other ON friendships (other);
            CREATE TABLE friend_codes (
                user TEXT PRIMARY KEY REFERENCES accounts ON DELETE CASCADE,
                code TEXT NOT NULL UNIQUE
            ) WITHOUT ROWID;
            -- Deletes the rows in which a deleted account is the other player.
            CREATE TRIGGER friendships_deleted AFTER DELETE ON accounts BEGIN DELETE FROM friendships WHERE other = OLD.id; END;
            """,
            """
            CREATE TRIGGER friendships_joined AFTER UPDATE OF joined ON accounts BEGIN
                DELETE FROM friendships WHERE (user = NEW.id AND other = NEW.joined) OR (user = NEW.joined AND other = NEW.id);
                -- If a player is a friend of one account and has a request with the other, the friendship replaces the request.
                DELETE FROM friendships WHERE status <> 3 AND (
                    (user = NEW.joined AND other IN (SELECT other FROM friendships WHERE user = NEW.id AND status = 3))
                    OR (other = NEW.joined AND user IN (SELECT other FROM friendships WHERE user = NEW.id AND status = 3)));
                UPDATE OR IGNORE friendships SET user = NEW.joined WHERE user = NEW.id;
                UPDATE OR IGNORE friendships SET other = NEW.joined WHERE other = NEW.id;
                DELETE FROM friendships WHERE user = NEW.id OR other = NEW.id;
            END;
            """);
    }

    /// <summary>Whether one account can keep the friendships and requests of both, if they are linked.</summary>
    public bool CanJoin(string user, string other) => _database.Read(
        "SELECT count(DISTINCT other) FROM friendships WHERE user IN ($1, $2) AND other NOT IN ($1, $2)", row => row.GetInt32(0), user, other).Single()
        <= MaxOfPlayer;

    public List<Friendship> FindAll(string user) => _database.Read(
        "SELECT other, status, since FROM friendships WHERE user = $1 ORDER BY since, other",
        row => new Friendship(row.GetString(0), (EGameFriendStatus)row.GetInt32(1), row.GetInt64(2)),
        user);

    public EGameFriendStatus Find(string user, string other) => _database.Read(
        "SELECT status FROM friendships WHERE user = $1 AND other = $2", row => (EGameFriendStatus)row.GetInt32(0), user, other)
        .DefaultIfEmpty(EGameFriendStatus.None).Single();

    /// <summary>
    /// Counts the friends of a player, without one other player. Simulated players to whom the player has sent a request count too, because they always
    /// accept it.
    /// </summary>
    public int CountFriends(string user, string besides) => _database.Read(
        "SELECT count(*) FROM friendships WHERE user = $1 AND other <> $2 AND (status = $3 OR (status = $4 AND other > 'g'))",
        row => row.GetInt32(0), user, besides, (int)EGameFriendStatus.Friends, (int)EGameFriendStatus.OutgoingPending).Single();

    /// <summary>The players who have sent this player a friend request, beginning with the oldest request.</summary>
    public List<string> FindRequesters(string user) => _database.Read(
        "SELECT other FROM friendships JOIN accounts ON id = other WHERE user = $1 AND status = $2 ORDER BY since, other",
        row => row.GetString(0), user, (int)EGameFriendStatus.IncomingPending);

    public void Set(string user, string other, EGameFriendStatus status, long since) =>
        _database.Write("INSERT OR REPLACE INTO friendships VALUES ($1, $2, $3, $4)", user, other, (int)status, since);

    /// <summary>Deletes the rows of both players.</summary>
    public void Delete(string user, string other) => _database.Write(
        "DELETE FROM friendships WHERE (user = $1 AND other = $2) OR (user = $2 AND other = $1)", user, other);

    public string? FindCode(string user) =>
        _database.Read("SELECT code FROM friend_codes WHERE user = $1", row => row.GetString(0), user).SingleOrDefault();

    public string? FindUser(string code) =>
        _database.Read("SELECT coalesce(joined, id) FROM friend_codes JOIN accounts ON id = user WHERE code = $1", row => row.GetString(0), code)
            .SingleOrDefault();

    /// <summary>Returns false if the code is taken, or the player has one already.</summary>
    public bool TryAddCode(string user, string code) =>
        _database.Write("INSERT OR IGNORE INTO friend_codes VALUES ($1, $2)", user, code) == 1;
}
