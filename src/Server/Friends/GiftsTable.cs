using Microsoft.Data.Sqlite;

namespace Harborside.Server;

/// <summary>The gifts that players and neighbours have sent each other.</summary>
internal sealed class GiftsTable(Database database)
{
    private const string Columns = "id, sender, receiver, type, created, redeemed";

    /// <summary>The gifts between a player and all others that haven't expired, collected or not, by the id of the other player.</summary>
    public ILookup<string, TavrinGameGift> FindAll(string user, long now) => database.Read(
        $"SELECT {Columns} FROM gifts WHERE (sender = $1 OR receiver = $1) AND expires > $2 ORDER BY created, id", ReadGift, user, now)
        .ToLookup(gift => gift.InitiatorUserId == user ? gift.TargetUserId : gift.InitiatorUserId);

    public (TavrinGameGift Gift, long Expires)? Find(string id) => database.Read<(TavrinGameGift, long)?>(
        $"SELECT {Columns}, expires FROM gifts WHERE id = $1", row => (ReadGift(row), row.GetInt64(6)), id).SingleOrDefault();

    /// <summary>Counts the gifts that a player has sent, including collected ones.</summary>
    public int Count(string sender) => database.Read("SELECT count(*) FROM gifts WHERE sender = $1", row => row.GetInt32(0), sender).Single();

    public void Add(string sender, string receiver, string type, long now, long seconds) => database.Write(
        "INSERT INTO gifts (id, sender, receiver, type, created, expires) VALUES ($1, $2, $3, $4, $5, $6)",
        $"{Guid.NewGuid():N}", sender, receiver, type, now, now + seconds);

    /// <summary>Marks a gift as collected.</summary>
    public void Redeem(string id) => database.Write("UPDATE gifts SET redeemed = 1 WHERE id = $1", id);

    /// <summary>Marks the older gifts that a player has sent as collected.</summary>
    public void RedeemSent(string sender, long createdBefore) =>
        database.Write("UPDATE gifts SET redeemed = 1 WHERE sender = $1 AND created < $2", sender, createdBefore);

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
