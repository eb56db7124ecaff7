using System.Text.Json;
using Harborside.Protocol;

namespace Harborside.Game.Backend;

/// <summary>The form in which older games wrapped a save string before they packed it.</summary>
public sealed record SaveGameBlob(string? SaveGame);

public static class TavrinCloudSavingExtensions
{
    /// <summary>Unpacks the save string of a cloud save. Returns false if there is none or it is damaged.</summary>
    public static bool TryDecompressSaveData(string packed, out string saveData)
    {
        saveData = "";
        if (string.IsNullOrWhiteSpace(packed))
            return false;
        try
        {
            var text = TavrinStringCompression.Unpack(packed);
            saveData = CreateSaveBlobIfOlderFormat(text)?.SaveGame ?? text;
        }
        catch (Exception exception) when (exception is FormatException or InvalidDataException)
        {
            Log.Error($"[{nameof(TavrinCloudSavingExtensions)}]: Exception during encoded savegame deserialization: {exception.Message}");
        }
        return !string.IsNullOrWhiteSpace(saveData);
    }

    /// <summary>Null if the text is a save string itself.</summary>
    public static SaveGameBlob? CreateSaveBlobIfOlderFormat(string text)
    {
        try
        {
            return text.StartsWith('{') ? JsonSerializer.Deserialize<SaveGameBlob>(text) : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
