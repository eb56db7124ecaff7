using System.Text.Json;
using Microsoft.Data.Sqlite;

namespace Harborside.Server;

/// <summary>The gifts that players and neighbours have sent each other.</summary>
internal sealed class GiftsTable
{
    public const int MaxTypeLength = 100;

    private const string Columns = "id, sender, receiver, type, created, redeemed";

    // Gifts in one response. A player can send 200 a day, and receive as many.
    private const int MaxGiftsInResponse = 400;

    // The table limit: further gifts replace the oldest. Games let their players collect a gift for a week, and a player can receive 200 a day.
    private const int MaxGiftsOfPlayer = 1500;

    // Gifts that two accounts have sent together and keep when they are linked. The trigger gifts_joined contains both numbers too.
    private const int MaxSentOfLinked = 1000;

    // Gifts that an account has sent, and as many that it has received, which move when it is linked to another one. The game sends up to 70 a day, and
    // players can collect them for a week.
    private const int MaxMoved = 500;

    // Gifts that are deleted in one transaction. Other requests can't write meanwhile.
    private const int GiftsPerDeletion = 50;

    private const int SecondsPerDay = 24 * 60 * 60;

    private readonly Database _database;

    public GiftsTable(Database database)
    {
        _database = database;

        // The oldest gifts make room for new ones, not those that expire first: otherwise false friends could fill the inbox with gifts that
        // last long, and those of others would be deleted at once.
        database.Upgrade(
            "gifts",
            [
                new TableLimit("gifts", "owner", Rows: MaxGiftsOfPlayer)
                {
                    MaxTextBytes = MaxTypeLength, EvictionOrder = "created", ExpiryColumn = "expires", IsCheckedForMoves = false,
                },
            ],
            """
            CREATE TABLE gifts (
                id TEXT PRIMARY KEY,
                sender TEXT NOT NULL,
                receiver TEXT NOT NULL,
                type TEXT NOT NULL,
                created INTEGER NOT NULL,
                expires INTEGER NOT NULL,
                redeemed INTEGER NOT NULL DEFAULT 0
            ) WITHOUT ROWID;
            CREATE INDEX gifts_sender ON gifts (sender, receiver);
            CREATE INDEX gifts_receiver ON gifts (receiver, sender);
            CREATE TRIGGER gifts_deleted AFTER DELETE ON accounts BEGIN DELETE FROM gifts WHERE sender = OLD.id OR receiver = OLD.id; END;
            """,
            """
            CREATE TRIGGER gifts_joined AFTER UPDATE OF joined ON accounts BEGIN
                UPDATE gifts SET receiver = NEW.joined WHERE receiver = NEW.id;
                UPDATE gifts SET sender = NEW.joined WHERE sender = NEW.id;
                DELETE FROM gifts WHERE sender = receiver;
            END;
            """,
            """
            -- The player whose limit counts the gift: the receiver, or the sender if the receiver is simulated. Only simulated players have ids with a hyphen.
            ALTER TABLE gifts ADD COLUMN owner TEXT GENERATED ALWAYS AS (CASE WHEN instr(receiver, '-') THEN sender ELSE receiver END);
            CREATE INDEX gifts_owner ON gifts (owner);
            CREATE INDEX gifts_expires ON gifts (expires);
            """,
            """
            DROP TRIGGER gifts_joined;
            CREATE TRIGGER gifts_joined AFTER UPDATE OF joined ON accounts BEGIN
                UPDATE gifts SET receiver = NEW.joined WHERE receiver = NEW.id;
                UPDATE gifts SET sender = NEW.joined WHERE sender = NEW.id;
                DELETE FROM gifts WHERE sender = NEW.joined AND receiver = NEW.joined;
            END;
            """,
            """
            -- For sending a gift, which counts those of the last day and may delete the one that expires first, while no other request can write.
            CREATE INDEX gifts_sent ON gifts (sender, created);
            CREATE INDEX gifts_received ON gifts (receiver, created);
            DROP INDEX gifts_owner;
            CREATE INDEX gifts_owner ON gifts (owner, expires);
            """,
            """
            -- Finds the uncollected gifts from one player to a neighbour, who has gifts from all players.
            CREATE INDEX gifts_waiting ON gifts (receiver, sender, created) WHERE redeemed = 0;
            """,
            """
            DROP TRIGGER gifts_joined;
            CREATE TRIGGER gifts_joined AFTER UPDATE OF joined ON accounts BEGIN
                UPDATE gifts SET receiver = NEW.joined WHERE receiver = NEW.id;
                UPDATE gifts SET sender = NEW.joined WHERE sender = NEW.id;
                DELETE FROM gifts WHERE sender = NEW.joined AND receiver = NEW.joined;
                -- The two accounts together can have more gifts than one can keep.
                DELETE FROM gifts WHERE id IN (SELECT id FROM gifts WHERE owner = NEW.joined ORDER BY expires DESC LIMIT -1 OFFSET 5000);
            END;
            """,
            """
            -- The same table, but owner is an ordinary column. For a generated one SQLite reads each row of the table, even if an index contains it.
            -- So counting the gifts of a player took so long that one player's requests could keep all others from writing.
            DROP TRIGGER gifts_deleted;
            DROP TRIGGER gifts_joined;
            CREATE TABLE new_gifts (
                id TEXT PRIMARY KEY,
                sender TEXT NOT NULL,
                receiver TEXT NOT NULL,
                type TEXT NOT NULL,
                created INTEGER NOT NULL,
                expires INTEGER NOT NULL,
                redeemed INTEGER NOT NULL DEFAULT 0,
                owner TEXT NOT NULL
            ) WITHOUT ROWID;
            INSERT INTO new_gifts SELECT id, sender, receiver, type, created, expires, redeemed, owner FROM gifts;
            DROP TABLE gifts;
            ALTER TABLE new_gifts RENAME TO gifts;
            CREATE INDEX gifts_owner ON gifts (owner, expires);
            CREATE INDEX gifts_expires ON gifts (expires);
            CREATE INDEX gifts_receiver ON gifts (receiver, sender);
            CREATE INDEX gifts_waiting ON gifts (receiver, sender, created) WHERE redeemed = 0;
            -- With all columns that select and sort the gifts of a friend list, so that only those in the response are read from the table.
            CREATE INDEX gifts_sent ON gifts (sender, created, redeemed, expires);
            CREATE INDEX gifts_received ON gifts (receiver, created, redeemed, expires);
            CREATE TRIGGER gifts_deleted AFTER DELETE ON accounts BEGIN DELETE FROM gifts WHERE sender = OLD.id OR receiver = OLD.id; END;
            CREATE TRIGGER gifts_joined AFTER UPDATE OF joined ON accounts BEGIN
                -- More than a game sends in a month. Without this limit, a hundred linked accounts could have sent so many gifts together that the
                -- next link takes seconds, while no other request can write.
                DELETE FROM gifts WHERE id IN
                    (SELECT id FROM gifts WHERE sender IN (NEW.id, NEW.joined) ORDER BY created DESC LIMIT -1 OFFSET 2000);
                UPDATE gifts SET receiver = NEW.joined, owner = NEW.joined WHERE receiver = NEW.id;
                UPDATE gifts SET sender = NEW.joined, owner = CASE owner WHEN NEW.id THEN NEW.joined ELSE owner END WHERE sender = NEW.id;
                DELETE FROM gifts WHERE sender = NEW.joined AND receiver = NEW.joined;
                -- The two accounts together can have more gifts than one can keep.
                DELETE FROM gifts WHERE id IN (SELECT id FROM gifts WHERE owner = NEW.joined ORDER BY expires DESC LIMIT -1 OFFSET 5000);
            END;
            """,
            """
            -- Finds the oldest gifts of a player, which new ones replace.
            DROP INDEX gifts_owner;
            CREATE INDEX gifts_owner ON gifts (owner, created);
            DROP TRIGGER gifts_joined;
            CREATE TRIGGER gifts_joined AFTER UPDATE OF joined ON accounts BEGIN
                -- No other request can write while the gifts move, which takes a tenth of a second for these numbers. A game reaches neither, because it
                -- sends at most 70 gifts a day, and nearly all expire after a week.
                DELETE FROM gifts WHERE id IN
                    (SELECT id FROM gifts WHERE sender IN (NEW.id, NEW.joined) ORDER BY created DESC LIMIT -1 OFFSET 1000);
                UPDATE gifts SET receiver = NEW.joined, owner = NEW.joined WHERE receiver = NEW.id;
                UPDATE gifts SET sender = NEW.joined, owner = CASE owner WHEN NEW.id THEN NEW.joined ELSE owner END WHERE sender = NEW.id;
                DELETE FROM gifts WHERE sender = NEW.joined AND receiver = NEW.joined;
                DELETE FROM gifts WHERE id IN (SELECT id FROM gifts WHERE owner = NEW.joined ORDER BY created DESC LIMIT -1 OFFSET 1500);
            END;
            """,
            """
            -- Finds the gifts that neighbours have left for a player, without reading the table. With many neighbours there are a thousand, and no
            -- other request can write meanwhile.
            CREATE INDEX gifts_of_neighbours ON gifts (receiver, sender, type, created, expires) WHERE sender > 'g';
            """);
    }

    /// <summary>The gifts between a player and all others that haven't expired, by the id of the other player.</summary>
    public ILookup<string, TavrinGameGift> FindAll(string user, long now) => Find("sender = $1", "receiver = $1", user, now)
        .ToLookup(gift => gift.InitiatorUserId == user ? gift.TargetUserId : gift.InitiatorUserId);

    /// <summary>The gifts between two players that haven't expired.</summary>
    public List<TavrinGameGift> FindAll(string user, string other, long now) =>
        Find("sender = $1 AND receiver = $3", "sender = $3 AND receiver = $1", user, now, other);

    public TavrinGameGift? Find(string id) => _database.Read($"SELECT {Columns} FROM gifts WHERE id = $1", ReadGift, id).SingleOrDefault();

    public void Add(string sender, string receiver, string type, long now, long seconds) => _database.Write(
        """
        INSERT INTO gifts (id, sender, receiver, type, created, expires, owner)
        VALUES ($1, $2, $3, $4, $5, $6, CASE WHEN instr($3, '-') THEN $2 ELSE $3 END)
        """,
        $"{Guid.NewGuid():N}", sender, receiver, type, now, now + seconds);

    /// <summary>
    /// Marks gifts as collected, all at once because no other player can write meanwhile. Returns false, and changes nothing, if one of them was
    /// collected before or has expired.
    /// </summary>
    public bool TryRedeem(IReadOnlyList<string> ids, long now) => _database.Change(() =>
    {
        const string Waiting = "id IN (SELECT value FROM json_each($1)) AND redeemed = 0 AND expires > $2";
        var list = JsonSerializer.Serialize(ids);
        if (_database.Read($"SELECT count(*) FROM gifts WHERE {Waiting}", row => row.GetInt32(0), list, now).Single() < ids.Count)
            return false;
        _database.Write($"UPDATE gifts SET redeemed = 1 WHERE {Waiting}", list, now);
        return true;
    });

    /// <summary>
    /// Marks gifts from a player to neighbours as collected, if they are old enough or were sent while the server's clock was ahead.
    /// </summary>
    public void RedeemForNeighbours(string sender, long createdBefore, long now, int max) => _database.Write(
        $"""
        UPDATE gifts SET redeemed = 1 WHERE id IN (
            SELECT id FROM friendships CROSS JOIN gifts ON receiver = other AND sender = user
            WHERE user = $1 AND {IsSimulated("other")} AND redeemed = 0 AND (created < $2 OR created > $3) LIMIT $4)
        """,
        sender, createdBefore, now, max);

    /// <summary>
    /// Finds which neighbours have sent a player gifts that haven't expired, collected or not, whose type begins with this text. Gifts that were sent
    /// while the server's clock was ahead don't count.
    /// </summary>
    public HashSet<string> FindNeighbours(string receiver, string type, long now) =>
    [
        .. _database.Read(
            // The plus sign keeps SQLite from reading all gifts of the receiver by the index for "created".
            $"SELECT sender FROM gifts WHERE receiver = $1 AND {IsSimulated("sender")} AND instr(type, $2) = 1 AND +created <= $3 AND expires > $3",
            row => row.GetString(0), receiver, type, now),
    ];

    /// <summary>Deletes the gifts between two players that nobody has collected.</summary>
    public void DeleteUncollected(string user, string other) => Delete(
        "SELECT id FROM gifts WHERE redeemed = 0 AND ((sender = $1 AND receiver = $2) OR (sender = $2 AND receiver = $1))", user, other);

    /// <summary>Deletes all gifts that a player has sent or received.</summary>
    public void DeleteAll(string user) => Delete("SELECT id FROM gifts WHERE sender = $1 UNION ALL SELECT id FROM gifts WHERE receiver = $1", user);

    /// <summary>
    /// Deletes the oldest gifts of two accounts before the first one is linked to the other. There can be many, and the trigger gifts_joined would delete or
    /// move all of them in one transaction.
    /// </summary>
    public void DeleteExcess(string user, string other)
    {
        if (user != other)
        {
            Delete($"SELECT id FROM gifts WHERE sender = $1 ORDER BY created DESC LIMIT -1 OFFSET {MaxMoved}", user);
            Delete($"SELECT id FROM gifts WHERE receiver = $1 ORDER BY created DESC LIMIT -1 OFFSET {MaxMoved}", user);
        }
        Delete($"SELECT id FROM gifts WHERE sender IN ($1, $2) ORDER BY created DESC LIMIT -1 OFFSET {MaxSentOfLinked}", user, other);
        Delete($"SELECT id FROM gifts WHERE owner IN ($1, $2) ORDER BY created DESC LIMIT -1 OFFSET {MaxGiftsOfPlayer}", user, other);
    }

    /// <summary>Counts the gifts that a player has sent in the last 24 hours, collected or not: to all players, and to this other one.</summary>
    /// <param name="max">Stops counting at this number. Linked accounts can have sent a thousand, and no other request can write meanwhile.</param>
    public (int ToAll, int ToOther) CountSent(string sender, string other, long now, int max) => _database.Read(
        "SELECT count(*), total(receiver = $2) FROM (SELECT receiver FROM gifts WHERE sender = $1 AND created > $3 LIMIT $4)",
        row => (row.GetInt32(0), (int)row.GetDouble(1)), sender, other, now - SecondsPerDay, max).Single();

    /// <summary>Counts the gifts that a player was sent in the last 24 hours, collected or not.</summary>
    public int CountReceived(string receiver, long now) => _database.Read(
        "SELECT count(*) FROM gifts WHERE receiver = $1 AND created > $2", row => row.GetInt32(0), receiver, now - SecondsPerDay).Single();

    // Finds simulated players by an index. The ids of accounts are hexadecimal numbers, so all of them come before these.
    private static string IsSimulated(string column) => $"{column} > 'g'";

    // Deletes the gifts with the ids that a query returns, in many small transactions.
    private void Delete(string query, params ReadOnlySpan<object?> values)
    {
        foreach (var ids in _database.Read(query, row => row.GetString(0), values).Chunk(GiftsPerDeletion))
            _database.Write("DELETE FROM gifts WHERE id IN (SELECT value FROM json_each($1))", JsonSerializer.Serialize(ids));
    }

    // The response contains collected gifts of the last 24 hours, because the game counts how many it has sent today. Older ones come last,
    // so that they displace no uncollected gift if there are too many. A player can have thousands of gifts, so the inner query only uses indexes: it
    // has a part for each direction, because SQLite would read all rows of the table for a condition with OR.
    private List<TavrinGameGift> Find(string sent, string received, params ReadOnlySpan<object?> values) => _database.Read(
        $"""
        SELECT {Columns} FROM gifts WHERE id IN (
            SELECT id FROM (
                SELECT id, created, redeemed FROM gifts WHERE {sent} AND expires > $2
                UNION ALL SELECT id, created, redeemed FROM gifts WHERE {received} AND expires > $2)
            ORDER BY redeemed = 1 AND created <= $2 - {SecondsPerDay}, created DESC, id DESC LIMIT {MaxGiftsInResponse})
        ORDER BY created, id
        """,
        ReadGift, values);

    private static TavrinGameGift ReadGift(SqliteDataReader row) => new()
    {
        GiftId = row.GetString(0),
        InitiatorUserId = row.GetString(1),
        TargetUserId = row.GetString(2),
        GiftType = row.GetString(3),
        CreationTimeStamp = row.GetInt64(4),
        Redeemed = row.GetBoolean(5),
    };
}
