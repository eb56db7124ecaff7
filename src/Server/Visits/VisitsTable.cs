namespace Harborside.Server;

/// <summary>The islands of each player as visitors see them, and who has visited and liked them.</summary>
internal sealed class VisitsTable(Database database)
{
    public void Set(string user, TavrinVisitingData data, byte[] islands) => database.Write(
        "INSERT OR REPLACE INTO visits VALUES ($1, $2, $3, $4, $5)", user, data.GameVersion, data.DataVersion, data.SaveGuid, islands);

    /// <summary>Adds a visitor, or a like of an earlier one. Returns how many players have visited these islands and how many like them.</summary>
    public (int Visits, int Likes) AddVisitor(string user, string visitor, bool hasLiked)
    {
        database.Write(
            "INSERT INTO visitors VALUES ($1, $2, $3) ON CONFLICT (user, visitor) DO UPDATE SET has_liked = max(has_liked, $3)", user, visitor, hasLiked);
        return database.Read("SELECT count(*), sum(has_liked) FROM visitors WHERE user = $1", row => (row.GetInt32(0), row.GetInt32(1)), user).Single();
    }

    public TavrinVisitingData? Find(string user) => database.Read(
        "SELECT game_version, data_version, town, islands FROM visits WHERE user = $1",
        row => new TavrinVisitingData
        {
            OwnerMasterAccountId = user,
            GameVersion = row.GetString(0),
            DataVersion = row.GetInt32(1),
            SaveGuid = row.GetString(2),
            VisitingDataPayloadBase64 = Convert.ToBase64String(row.GetFieldValue<byte[]>(3)),
        },
        user).SingleOrDefault();
}
