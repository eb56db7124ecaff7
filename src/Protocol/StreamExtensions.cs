namespace Harborside.Protocol;

public static class StreamExtensions
{
    /// <summary>
    /// Reads a whole stream, but throws if it is larger than a limit, because a few compressed bytes from outside can expand to gigabytes.
    /// </summary>
    public static byte[] ReadToEnd(this Stream stream, int maximumSize)
    {
        var content = new MemoryStream();
        var block = new byte[81920];
        while (stream.Read(block) is > 0 and var count)
        {
            if (content.Length + count > maximumSize)
                throw new InvalidDataException($"The data is larger than {maximumSize} bytes");
            content.Write(block, 0, count);
        }
        return content.ToArray();
    }
}
