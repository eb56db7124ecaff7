using Harborside.Game.Persistence;

namespace Harborside.Game.Economy;

/// <summary>
/// Migrates the oldest saves, which contain the experience but not the progress within the level. That can only be calculated with the
/// table of that time.
/// </summary>
internal sealed class LevelProgressMigrator : IGameMigrator
{
    // The experience at which each level began.
    private static readonly int[] FirstTable =
    [
        0, 0, 45, 110, 210, 340, 500, 700, 950, 1_250, 1_800, 2_700, 3_800, 5_000, 6_300, 7_800, 9_600, 11_700, 14_100, 16_900,
        20_000, 23_200, 26_600, 30_400, 34_600, 39_100, 43_900, 49_200, 54_900, 61_000, 67_500, 74_500, 81_900, 89_800, 98_300, 107_000,
        117_000, 127_000, 137_000, 148_000, 160_000, 172_000, 185_000, 199_000, 213_000, 228_000, 243_000, 260_000, 276_000, 294_000,
        312_000, 332_000, 352_000, 372_000, 394_000, 416_000, 439_000, 463_000, 488_000, 513_000, 540_000,
    ];

    public int Step => 1;

    public void Migrate(Dictionary<string, object?> storage)
    {
        var root = new StorageDictionary(storage);
        if (!root.TryGetStorageDict("XPLevel", out var saved))
            return;
        var level = Math.Clamp(saved.Get("Level", 1), 1, FirstTable.Length - 1);
        var experience = root.GetStorageDict("Balance").GetCurrencies("Balance").GetValue(CurrencyType.XP);
        var (start, end) = (FirstTable[level], FirstTable[Math.Min(level + 1, FirstTable.Length - 1)]);
        saved.Set("Progress", end > start ? Math.Clamp((experience - start) / (decimal)(end - start), 0, 1) : 0);
    }
}
