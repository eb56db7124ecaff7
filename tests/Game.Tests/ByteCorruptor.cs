namespace Harborside.Game.Tests;

/// <summary>Makes the broken inputs that a server, a bad disk or a cheat could hand to the game. The same seed gives the same damage.</summary>
public static class ByteCorruptor
{
    public static IEnumerable<byte[]> Of(byte[] whole, int count)
    {
        var random = new Random(count);
        for (; count > 0; count--)
        {
            var bytes = whole.ToList();
            for (var wounds = random.Next(1, 5); wounds > 0; wounds--)
                Hurt(bytes, random);
            yield return [.. bytes];
        }
    }

    private static void Hurt(List<byte> bytes, Random random)
    {
        var place = random.Next(bytes.Count + 1);
        var rest = bytes.Count - place;
        switch (random.Next(4))
        {
            case 0 when rest > 0:
                bytes[place] = (byte)random.Next(256);
                break;
            case 1:
                bytes.RemoveRange(place, random.Next(rest + 1));
                break;
            case 2:
                bytes.InsertRange(place, bytes.GetRange(place, random.Next(rest + 1)));
                break;
            default:
                bytes.InsertRange(place, Enumerable.Repeat((byte)random.Next(256), random.Next(300)));
                break;
        }
    }
}
