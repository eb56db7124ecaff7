using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;

namespace Harborside.Studio;

/// <summary>Collects everything that decides how a work turns out, and sums it up in a short text.</summary>
public sealed class Fingerprint
{
    private readonly IncrementalHash _hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);

    public Fingerprint Add<T>(ReadOnlySpan<T> values) where T : unmanaged
    {
        _hash.AppendData(MemoryMarshal.AsBytes(values));
        return this;
    }

    public Fingerprint Add<T>(T value) where T : unmanaged => Add(new ReadOnlySpan<T>(in value));

    public Fingerprint Add(string text) => Add<byte>(Encoding.UTF8.GetBytes(text));

    /// <summary>16 letters and digits.</summary>
    public override string ToString() => Convert.ToHexStringLower(_hash.GetCurrentHash())[..16];
}
