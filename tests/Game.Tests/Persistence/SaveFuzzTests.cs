using Harborside.Game.Persistence;

namespace Harborside.Game.Tests;

/// <summary>Save strings come from other players and from servers. Whatever they hold, reading them takes little.</summary>
public sealed class SaveFuzzTests
{
    private static readonly byte[] TellingBytes = [.. "n01BbcsSiIlLfda$#[]{"u8, 0, 1, 0x7F, 0x80, 0xFF];

    [Fact]
    public void Damaged_save_strings_give_a_sound_tree_or_none() => ReadDamaged(count: 20_000);

    [Fact(Explicit = true)]
    public void Two_million_damaged_save_strings_give_a_sound_tree_or_none() => ReadDamaged(count: 2_000_000);

    private static void ReadDamaged(int count)
    {
        var random = new Random(20260105);
        var original = Convert.FromBase64String(StorageController.StorageToString(CreateTree()));
        var trees = 0;

        // What the first error of a program takes doesn't count.
        Assert.False(StorageController.StringToStorage("AAAA", out _));
        for (var run = 0; run < count; run++)
        {
            var text = Convert.ToBase64String(Damage(original, random));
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
        // Damage that always or never shows would prove nothing.
        Assert.InRange(trees, count / 100, count / 2);
    }

    private static byte[] Damage(byte[] original, Random random)
    {
        var stream = new List<byte>(original);
        for (var wounds = random.Next(1, 4); wounds > 0; wounds--)
        {
            var place = random.Next(stream.Count);
            var size = random.Next(1, Math.Min(8, stream.Count - place + 1));
            switch (random.Next(5))
            {
                case 0:
                    stream[place] = (byte)random.Next(256);
                    break;
                case 1:
                    stream[place] = TellingBytes[random.Next(TellingBytes.Length)];
                    break;
                case 2:
                    stream.RemoveRange(place, size);
                    break;
                case 3:
                    stream.InsertRange(random.Next(stream.Count), stream.GetRange(place, size));
                    break;
                default:
                    stream.InsertRange(place, random.GetItems(TellingBytes, size));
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
