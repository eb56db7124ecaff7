using Harborside.Protocol;
using static Harborside.Game.Backend.ConflictResolver;

namespace Harborside.Game.Backend;

/// <summary>What this device knows about the cloud save of the signed-in player, and which town follows from it.</summary>
/// <param name="UserId">The player whose cloud save was read; null before that.</param>
/// <param name="IsBusy">Whether a request is running that decides which town counts. Meanwhile, nothing is pushed.</param>
/// <param name="Newest">The newest cloud save that the player has seen or continued. The server refuses saves that don't follow its newest one.</param>
/// <param name="Sent">The last save of the player that the server has received from this device; empty if there is none.</param>
/// <param name="Save">The cloud save, or an archived one that the player has chosen; null if there is none.</param>
/// <param name="History">What the cloud save contains; null if it is damaged.</param>
/// <param name="Solution">Which town counts; <see cref="ConflictSolution.None"/> when that is settled, so that saves are pushed.</param>
/// <param name="IsFromArchive">Whether <paramref name="Save"/> is an archived one.</param>
/// <param name="NextTown">The folder in <see cref="WaitingTowns"/> that the next game opens; empty for a new town, and null for the open one.</param>
internal sealed record CloudView(
    string? UserId = null,
    bool IsBusy = false,
    string Newest = "",
    string Sent = "",
    TavrinCloudSaveData? Save = null,
    TownHistory? History = null,
    ConflictSolution Solution = ConflictSolution.None,
    bool IsFromArchive = false,
    string? NextTown = null)
{
    /// <summary>The accounts that were linked to the one of the player.</summary>
    public IReadOnlyList<string> LinkedUserIds { get; init; } = [];
}
