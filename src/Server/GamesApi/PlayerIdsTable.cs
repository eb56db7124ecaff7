using System.Security.Cryptography;
using System.Text;

namespace Harborside.Server;

/// <summary>The ids by which support and the older game API identify players, including those who never signed in.</summary>
internal sealed class PlayerIdsTable(Database database)
{
    private const int KeyLength = 10;

    public (long Id, string Key) Add()
    {
        database.RequireSpaceForStrangers();
        var key = ReadableCode.Create(KeyLength);
        return (database.Read("INSERT INTO players (key) VALUES ($1) RETURNING id", row => row.GetInt64(0), Hash(key)).Single(), key);
    }

    public bool Exists(long id, string key) => database.Read("SELECT 1 FROM players WHERE id = $1 AND key = $2", _ => true, id, Hash(key)).Count > 0;

    public void Delete(long id, string key) => database.Write("DELETE FROM players WHERE id = $1 AND key = $2", id, Hash(key));

    private static byte[] Hash(string key) => SHA256.HashData(Encoding.UTF8.GetBytes(key));
}
