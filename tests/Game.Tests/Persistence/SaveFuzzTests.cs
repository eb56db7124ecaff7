using Harborside.Game.Persistence;

namespace Harborside.Game.Tests.Persistence;

/// <summary>
/// Save strings also come from other players and from servers. Reading a damaged one must not fail with an exception or use much memory.
/// </summary>
public sealed class SaveFuzzTests
{
    // Bytes with a meaning in the format, such as type markers. They test more of the reader than random ones.
    private static readonly byte[] FormatBytes = [.. "n01BbcsSiIlLfda$#[]{"u8, 0, 1, 0x7F, 0x80, 0xFF];

    [Fact]
    public void Damaged_save_strings_are_rejected_or_give_a_valid_tree() => ReadDamaged(count: 20_000);

    [Fact(Explicit = true)]
    public void Two_million_damaged_save_strings_are_rejected_or_give_a_valid_tree() => ReadDamaged(count: 2_000_000);

    private static void ReadDamaged(int count)
    {
        var random = new Random(20260105);
        var original = Convert.FromBase64String(StorageController.StorageToString(CreateTree()));
        var trees = 0;

        // The first error of a process allocates more memory than others, so it must happen before the measurement.
        Assert.False(StorageController.StringToStorage("AAAA", out _));
        for (var run = 0; run < count; run++)
        {
            var text = Convert.ToBase64String(ChangeBytes(original, random));
            var memory = GC.GetAllocatedBytesForCurrentThread();
            var isRead = StorageController.StringToStorage(text, out var node);
            Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - memory, 0, 200 * original.Length);
            if (!isRead)
                continue;
            trees++;
            var copy = StorageController.StorageToString(node);
            Assert.True(StorageController.StringToStorage(copy, out node));
            Assert.Equal(copy, StorageController.StorageToString(node));
        }
        // The test would prove nothing if all damaged strings were rejected, or hardly any.
        Assert.InRange(trees, count / 100, count / 2);
    }

    private static byte[] ChangeBytes(byte[] original, Random random)
    {
        var stream = new List<byte>(original);
        for (var changes = random.Next(1, 4); changes > 0; changes--)
        {
            var position = random.Next(stream.Count);
            var size = random.Next(1, Math.Min(8, stream.Count - position + 1));
            switch (random.Next(5))
            {
                case 0:
                    stream[position] = (byte)random.Next(256);
                    break;
                case 1:
                    stream[position] = FormatBytes[random.Next(FormatBytes.Length)];
                    break;
                case 2:
                    stream.RemoveRange(position, size);
                    break;
                case 3:
                    stream.InsertRange(random.Next(stream.Count), stream.GetRange(position, size));
                    break;
                default:
                    stream.InsertRange(position, random.GetItems(FormatBytes, size));
                    break;
            }
        }
        return [.. stream];
    }

    private static StorageDictionary CreateTree()
    {
        var tree = new StorageDictionary();
        tree.Set("Name", "Hütte");
        tree.Set("Mirrored", true);
        tree.Set("Letter", 'x');
        tree.Set("Level", 3);
        tree.Set("Cash", 1000L);
        tree.Set("Boost", 0.5f);
        tree.Set("Progress", 0.25);
        tree.Set("Price", 1.50m);
        tree.Set("Names", ["Hut", "Mill", "Hut"]);
        tree.SetDateTime("Start", new DateTime(2026, 1, 5, 8, 0, 0, DateTimeKind.Utc));
        tree.SetCollection("Anything", [(byte)1, (sbyte)2, (short)3, (ushort)4, 5u, 6ul, null, new object?[] { "Hut" }]);
        tree.GetStorageDict("GridTile").GetStorageDict("Index").Set("Level", 4);
        return tree;
    }
}
