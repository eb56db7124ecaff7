using System.Text;
using Harborside.Protocol;

namespace Harborside.Game.Backend;

/// <summary>Describes an account and those linked to it as a graph in the DOT language.</summary>
public static class TavrinUserAdminUtils
{
    private const string Font = "fontname=\"Helvetica,Arial,sans-serif\"";
    private const string Style = "fontsize=20 style=\"filled,setlinewidth(2)\"";

    /// <summary>Returns the address that shows the graph in the viewer of the project settings.</summary>
    public static string GetGraphVizUrl(MasterAccountMetadata account, IReadOnlyList<MasterAccountMetadata> related) =>
        $"{TavrinProjectProperties.Current.GraphViewer}?dot={Uri.EscapeDataString(GetGraph(account, related))}";

    private static string GetGraph(MasterAccountMetadata account, IReadOnlyList<MasterAccountMetadata> related)
    {
        IReadOnlyList<MasterAccountMetadata> drawn = [.. related, account];
        var graph = new StringBuilder($"digraph {{\ngraph [{Font}]\nnode [{Font} {Style}]\nedge [{Font} {Style}]\n");
        foreach (var current in drawn)
        {
            var id = Quote(current.UserId);
            foreach (var method in GetMethods(current))
            {
                var node = Quote($"auth-{method}-{current.UserId}");
                graph.Append($"{node} [label={Quote(method)} shape=rectangle fontsize=10 style=\"filled\" color=\"#F0F0F0\" fontcolor=\"#888888\"]\n");
                graph.Append($"{node} -> {id} [arrowhead=none style=\"filled,setlinewidth(1)\"]\n");
            }
            graph.Append($"{id} [label={Quote($"{current.DisplayName}\n{current.UserId}")} fillcolor={(current == account ? "yellow" : "cyan")}]\n");
            foreach (var (game, link) in current.LinkedToAccounts.Where(link => IsValid(link.Value, ignoreUnlink: true)))
            {
                if (drawn.FirstOrDefault(other => other.UserId == link.LinkedAccountId) is not { } target)
                    continue;
                var isMutual = target.LinkedFromAccounts.TryGetValue(game, out var back) && back.Any(entry => entry.LinkedAccountId == current.UserId);
                graph.Append($"{id} -> {Quote(target.UserId)} [dir=both label={Quote($"{(link.UnlinkedAtTimestamp != 0 ? "✗" : "🔗")}{game}")} ");
                graph.Append($"fontcolor={GetGameColor(game)} arrowtail={(isMutual ? "inv" : "invempty")}]\n");
            }
        }
        return graph.Append('}').ToString();
    }

    public static bool IsValid(AccountLinkMetadata? link, bool ignoreUnlink) =>
        !string.IsNullOrWhiteSpace(link?.LinkedAccountId) && (ignoreUnlink || link.UnlinkedAtTimestamp == 0);

    public static string GetGameColor(string gameId) => gameId == TavrinProjectProperties.Current.GameCode ? "blue" : "black";

    private static IEnumerable<string> GetMethods(MasterAccountMetadata account)
    {
        if (account.HasUsernamePasswordAuth)
            yield return "UserPass";
        if (account.HasGooglePlayAuth)
            yield return "GPGS";
        if (account.HasGameCenterAuth)
            yield return "GC";
    }

    // Players choose their names, so these can contain quotation marks and backslashes.
    private static string Quote(string text) =>
        '"'
        + text.Replace("\\", "\\\\", StringComparison.Ordinal)
            .Replace("\"", "\\\"", StringComparison.Ordinal)
            .Replace("\n", "\\n", StringComparison.Ordinal)
        + '"';
}
