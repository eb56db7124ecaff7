using Microsoft.Data.Sqlite;

namespace Harborside.Server;

/// <summary>What players have left for each other.</summary>
internal sealed class GiftsTable
{
    public const int LongestType = 100;

    private const string Columns = "id, sender, receiver, type, created, redeemed";

    // Of those that are shown: more than others may send him, and he them.
    private const int Most = 400;

    private const string IsRecent = "(created >= $2 OR expires > $3)";

    private readonly Database _database;

    public GiftsTable(Database database)
    {
        _database = database;
        database.Upgrade(
            "gifts",
            [new Limit("gifts", "owner", Rows: 5000) { LongestText = LongestType, Due = "expires" }],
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
            -- Whose gift it is: the neighbours, whose ids have a hyphen, meet everybody.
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
            """);
    }

    /// <summary>Those between a player and all others that haven't gone bad, by who the other is.</summary>
    public ILookup<string, TavrinGameGift> FindAll(string user, long now) => Find("sender = $1 OR receiver = $1", user, now)
        .ToLookup(gift => gift.InitiatorUserId == user ? gift.TargetUserId : gift.InitiatorUserId);

    /// <summary>Those between two players.</summary>
    public List<TavrinGameGift> FindAll(string user, string other, long now) =>
        Find("(sender = $1 AND receiver = $3) OR (sender = $3 AND receiver = $1)", user, now, other);

    public TavrinGameGift? Find(string id) => _database.Read($"SELECT {Columns} FROM gifts WHERE id = $1", ReadGift, id).SingleOrDefault();

    public void Add(string sender, string receiver, string type, long now, long seconds) => _database.Write(
        "INSERT INTO gifts (id, sender, receiver, type, created, expires) VALUES ($1, $2, $3, $4, $5, $6)",
        $"{Guid.NewGuid():N}", sender, receiver, type, now, now + seconds);

    /// <summary>Returns false when it was taken before, or has gone bad.</summary>
    public bool TryRedeem(string id, long now) =>
        _database.Write("UPDATE gifts SET redeemed = 1 WHERE id = $1 AND redeemed = 0 AND expires > $2", id, now) == 1;

    /// <summary>Neighbours take what they find.</summary>
    public void RedeemAll(string receiver, string sender, long createdBefore) => _database.Write(
        "UPDATE gifts SET redeemed = 1 WHERE receiver = $1 AND sender = $2 AND created < $3", receiver, sender, createdBefore);

    /// <summary>How many a player has sent that are from today or haven't gone bad, and how many of them to this other one.</summary>
    public (int ToAll, int ToOther) CountSent(string sender, string other, DateTimeOffset now) => _database.Read(
        $"SELECT count(*), total(receiver = $4) FROM gifts WHERE sender = $1 AND {IsRecent}",
        row => (row.GetInt32(0), (int)row.GetDouble(1)), sender, now.AddDays(-1).ToUnixTimeSeconds(), now.ToUnixTimeSeconds(), other).Single();

    /// <summary>How many of those others have sent him.</summary>
    public int CountReceived(string receiver, DateTimeOffset now) => _database.Read(
        $"SELECT count(*) FROM gifts WHERE receiver = $1 AND {IsRecent}",
        row => row.GetInt32(0), receiver, now.AddDays(-1).ToUnixTimeSeconds(), now.ToUnixTimeSeconds()).Single();

    private List<TavrinGameGift> Find(string where, params ReadOnlySpan<object?> values)
    {
        var newest = _database.Read(
            $"SELECT {Columns} FROM gifts WHERE ({where}) AND expires > $2 ORDER BY created DESC, id DESC LIMIT {Most}", ReadGift, values);
        newest.Reverse();
        return newest;
    }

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
