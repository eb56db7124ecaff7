using Harborside.Game.Backend;
using static Harborside.Game.Backend.ConflictResolver;

namespace Harborside.Game.Tests.Backend;

/// <summary>Which town a player gets, in any situation.</summary>
public sealed class ConflictResolverTests
{
    [Theory]
    [InlineData("a.2 b.1", "a.2", ConflictSolution.PickLocal)]
    [InlineData("a.2", "a.2", ConflictSolution.PickLocal)]
    [InlineData("a.2", "a.3", ConflictSolution.PickCloud)]
    [InlineData("a.2", "a.2 b.1", ConflictSolution.PickCloud)]
    [InlineData("a.2 b.1", "a.2 c.1", ConflictSolution.AskPlayer)]
    [InlineData("a.3", "a.2 b.1", ConflictSolution.AskPlayer)]
    [InlineData("a.2", null, ConflictSolution.AskPlayer)]
    public void Save_that_contains_the_other_one_counts(string local, string? cloud, ConflictSolution solution) =>
        Assert.Equal(solution, Resolve(CreateHistory(local), cloud == null ? null : CreateHistory(cloud), isNew: false, isStrangers: false));

    [Theory]
    [InlineData("a.3", "a.2", true, false, ConflictSolution.PickLocal)]
    [InlineData("a.2 b.1", "a.2 c.1", true, false, ConflictSolution.PickCloud)]
    [InlineData("a.3", "a.2", false, true, ConflictSolution.AskPlayer)]
    [InlineData("a.2", "a.2", false, true, ConflictSolution.PickLocal)]
    [InlineData("a.2", "a.3", false, true, ConflictSolution.PickCloud)]
    public void New_town_is_not_worth_a_question_and_what_a_stranger_has_played_always_is(
        string local, string cloud, bool isNew, bool isStrangers, ConflictSolution solution) =>
        Assert.Equal(solution, Resolve(CreateHistory(local), CreateHistory(cloud), isNew, isStrangers));

    /// <param name="owner">The account and the name of the player to whom the open town belongs.</param>
    [Theory]
    [InlineData("me Wilma", true, true, true, OpenTown.Continue)]
    [InlineData("theo Theo", true, true, true, OpenTown.Change)]
    [InlineData("theo Theo", false, false, true, OpenTown.Change)]
    [InlineData("the guest's", true, false, true, OpenTown.Change)]
    [InlineData("the guest's", false, true, true, OpenTown.Continue)]
    [InlineData("the guest's", false, false, false, OpenTown.Continue)]
    [InlineData("the guest's", false, false, true, OpenTown.AskPlayer)]
    [InlineData("lost Theo", false, false, false, OpenTown.AskPlayer)]
    [InlineData("lost Theo", false, true, false, OpenTown.Change)]
    public void Player_continues_the_open_town_only_if_it_can_be_theirs(
        string owner, bool hasTownHere, bool hasCloudSave, bool isShared, OpenTown result)
    {
        var of = owner == "the guest's" ? new TownOwner() : new TownOwner(owner.Split(' ')[0].Replace("lost", ""), owner.Split(' ')[1]);
        Assert.Equal(result, Resolve(of, "me", hasTownHere, hasCloudSave, isNew: false, isShared));
    }

    private static TownHistory CreateHistory(string sessions)
    {
        var history = TownHistory.Of("");
        foreach (var session in sessions.Split(' '))
        {
            for (var save = 0; save < int.Parse(session[2..], null); save++)
                history = history.Continue(session[..1]);
        }
        return history;
    }
}
