namespace Harborside.Game.Tests;

/// <summary>
/// Creates damaged copies of data, as a faulty disk or server, or a cheater, might. The same count always gives the same copies.
/// </summary>
public static class ByteCorruptor
{
    public static IEnumerable<byte[]> CreateDamagedCopies(byte[] whole, int count)
    {
        var random = new Random(count);
        for (; count > 0; count--)
        {
            var bytes = whole.ToList();
            for (var changes = random.Next(1, 5); changes > 0; changes--)
                ChangeBytes(bytes, random);
            yield return [.. bytes];
        }
    }

    private static void ChangeBytes(List<byte> bytes, Random random)
    {
        var position = random.Next(bytes.Count + 1);
        var rest = bytes.Count - position;
        switch (random.Next(4))
        {
            case 0 when rest > 0:
                bytes[position] = (byte)random.Next(256);
                break;
            case 1:
                bytes.RemoveRange(position, random.Next(rest + 1));
                break;
            case 2:
                bytes.InsertRange(position, bytes.GetRange(position, random.Next(rest + 1)));
                break;
            default:
                bytes.InsertRange(position, Enumerable.Repeat((byte)random.Next(256), random.Next(300)));
                break;
        }
    }
}
