using System.Security.Cryptography;
using System.Text.Json;
using Harborside.Engine;

namespace Harborside.Game.Persistence;

/// <summary>
/// Keeps what a player signs in with. Its file is encrypted, and the key to it is a file that only this user may read: neither a save, nor
/// a log, nor a look over the shoulder gives it away.
/// </summary>
public sealed class SecretStore
{
    private const int KeyBytes = 32;

    private static readonly int NonceBytes = AesGcm.NonceByteSizes.MaxSize;
    private static readonly int TagBytes = AesGcm.TagByteSizes.MaxSize;

    private readonly string _folder = Path.Combine(Application.Current.DataFolder, "Secrets");

    private Dictionary<string, string> Secrets => field ??= Load();

    private string KeyPath => Path.Combine(_folder, "key");

    private string SecretsPath => Path.Combine(_folder, "secrets");

    /// <summary>"" when there is none.</summary>
    public string Get(string key) => Secrets.GetValueOrDefault(key, "");

    /// <summary>Writes them at once; an empty value is forgotten.</summary>
    public void Set(params ReadOnlySpan<(string Key, string Value)> secrets)
    {
        var hasChanged = false;
        foreach (var (key, value) in secrets)
        {
            hasChanged |= Get(key) != value;
            if (value == "")
                Secrets.Remove(key);
            else
                Secrets[key] = value;
        }
        if (!hasChanged)
            return;
        try
        {
            Save();
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"[SecretStore] The next start will have to sign in again: {exception.Message}");
        }
    }

    private Dictionary<string, string> Load()
    {
        if (!File.Exists(SecretsPath))
            return [];
        try
        {
            var file = SafeFile.Read(SecretsPath).AsSpan();
            using var aes = new AesGcm(SafeFile.Read(KeyPath), TagBytes);
            var content = new byte[file.Length - NonceBytes - TagBytes];
            aes.Decrypt(file[..NonceBytes], file[(NonceBytes + TagBytes)..], file.Slice(NonceBytes, TagBytes), content);
            return JsonSerializer.Deserialize<Dictionary<string, string>>(content) ?? [];
        }
        catch (Exception exception) when (exception is IOException or CryptographicException or ArgumentException or OverflowException or JsonException)
        {
            Log.Warning($"[SecretStore] Can't be read: {exception.Message}");
            return [];
        }
    }

    private void Save()
    {
        Directory.CreateDirectory(_folder);
        var content = JsonSerializer.SerializeToUtf8Bytes(Secrets);
        var file = new byte[NonceBytes + TagBytes + content.Length];
        var nonce = file.AsSpan(0, NonceBytes);
        RandomNumberGenerator.Fill(nonce);
        using var aes = new AesGcm(GetKey(), TagBytes);
        aes.Encrypt(nonce, content, file.AsSpan(NonceBytes + TagBytes), file.AsSpan(NonceBytes, TagBytes));
        SafeFile.Write(SecretsPath, file);
    }

    private byte[] GetKey()
    {
        if (File.Exists(KeyPath) && SafeFile.Read(KeyPath) is { Length: KeyBytes } known)
            return known;
        var key = RandomNumberGenerator.GetBytes(KeyBytes);
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        using var file = new FileStream(KeyPath, options);
        file.Write(key);
        file.Flush(flushToDisk: true);
        return key;
    }
}
