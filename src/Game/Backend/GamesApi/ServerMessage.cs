using Harborside.Game.Buildings;
using Harborside.Game.Economy;

namespace Harborside.Game.Backend;

/// <summary>A message from the server to all players, in lines "message.NAME.KEY = VALUE". The key "type" says whether it is a gift or opens a popup.</summary>
/// <param name="Id">The part "message.NAME". Saves contain it, so it must not be used for another message.</param>
internal sealed record ServerMessage(string Id, IReadOnlyList<KeyValuePair<string, string>> Data)
{
    private const string Prefix = "message.";

    private static readonly string[] KindKeys = ["messagetype", "typemessage", "type"];

    public static IReadOnlyList<ServerMessage> ReadAll(IReadOnlyDictionary<string, string> lines) =>
    [
        .. from line in lines
           where line.Key.StartsWith(Prefix, StringComparison.Ordinal)
           let dot = line.Key.IndexOf('.', Prefix.Length)
           where dot > 0
           group KeyValuePair.Create(line.Key[(dot + 1)..], line.Value) by line.Key[..dot] into message
           select new ServerMessage(message.Key, [.. message]),
    ];

    /// <summary>Returns the reward in the message; empty if it only opens a popup.</summary>
    public Reward Open(IBuildingPropertiesList<IBuildingProperties> buildings)
    {
        var kinds = Data.Where(entry => KindKeys.Contains(entry.Key, StringComparer.OrdinalIgnoreCase)).Select(entry => entry.Value).ToList();
        var isGift = kinds.Contains("gift");

        // The game has no popups that a server can open, so this only logs what is wrong.
        if (kinds.Contains("openpopup"))
        {
            Log.Warning(Data.FirstOrDefault(entry => entry.Key == "popup").Value is { } popup
                ? $"No PopupRequest found for {popup.ToLowerInvariant()}. Did you forget to add it?"
                : "Could not find popup in the message.");
        }
        else if (!isGift)
        {
            Log.Error($"The type of '{Id}' must be 'gift' or 'openpopup'.");
        }
        return isGift ? RewardParser.ParseFromFirebaseMessage(Data, buildings) : new Reward();
    }
}
