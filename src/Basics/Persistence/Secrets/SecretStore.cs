using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text.Json;

namespace Harborside.Game.Persistence;

/// <summary>
/// Stores the data with which a player signs in to the current server, encrypted with a key from a file that only this user of the machine can
/// read. So it can't be taken from a save or a log. Unreadable files are renamed instead of overwritten, because the player could lose their
/// account with them.
/// </summary>
public sealed class SecretStore
{
    // Shorter values, such as the player's name, aren't hidden, because they can be part of other words.
    private const int MinHiddenLength = 8;

    private const int KeyBytes = 32;

    private static readonly DebugUtility Debug = new(nameof(SecretStore));

    private static readonly int NonceBytes = AesGcm.NonceByteSizes.MaxSize;
    private static readonly int TagBytes = AesGcm.TagByteSizes.MaxSize;

    private readonly string _folder = Path.Combine(ChosenServer.Current.DataFolder, "Secrets");
    private readonly ConcurrentDictionary<string, string> _secrets;
    private bool _isDamaged;

    /// <exception cref="FileLockedException">Another program has locked the files. Continuing would overwrite them later.</exception>
    public SecretStore() => _secrets = new(Load());

    private string KeyPath => Path.Combine(_folder, "key");

    private string SecretsPath => Path.Combine(_folder, "secrets");

    /// <summary>The secret, or "" if there is none.</summary>
    public string Get(string key) => _secrets.GetValueOrDefault(key, "");

    /// <summary>Changes several secrets and writes the file at once. An empty value removes a secret.</summary>
    public void Set(params ReadOnlySpan<(string Key, string Value)> secrets)
    {
        var hasChanged = false;
        foreach (var (key, value) in secrets)
        {
            hasChanged |= Get(key) != value;
            if (value == "")
                _secrets.TryRemove(key, out _);
            else
                _secrets[key] = value;
        }
        if (!hasChanged)
            return;
        try
        {
            Save();
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Debug.LogWarning($"Failed to save the sign-in data; the next start needs a new sign-in: {exception.Message}");
        }
    }

    /// <summary>Replaces all secrets in a text, such as a report of an error. Can be called from any thread.</summary>
    public string Hide(string text) =>
        _secrets.Values.Where(static secret => secret.Length >= MinHiddenLength)
            .Aggregate(text, static (result, secret) => result.Replace(secret, "(secret)"));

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
        catch (Exception exception) when (exception is not FileLockedException
            and (IOException or CryptographicException or ArgumentException or OverflowException or JsonException))
        {
            Debug.LogWarning($"Failed to read the sign-in data; the player has to sign in again: {exception.Message}");
            _isDamaged = true;
            return [];
        }
    }

    private void Save()
    {
        Directory.CreateDirectory(_folder);
        if (_isDamaged)
        {
            foreach (var path in new[] { SecretsPath, KeyPath }.Where(File.Exists))
                SafeFile.SetAside(path);
            _isDamaged = false;
        }
        var content = JsonSerializer.SerializeToUtf8Bytes(_secrets);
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
