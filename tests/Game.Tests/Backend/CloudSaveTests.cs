namespace Harborside.Game.Tests.Backend;

/// <summary>When players are asked which town to keep, and which one they get.</summary>
public sealed class CloudSaveTests
{
    [Theory]

    // Two computers that take turns.
    [InlineData(
        "desktop: start, sign-in Wilma, play 1, quit; laptop: start, sign-in Wilma, asked, load, town 1, play 2, quit; "
            + "desktop: start, asked, load, town 12")]
    [InlineData("desktop: start, sign-in Wilma, play 1, quit, start, free, play 2, quit, start offline, play 3, quit, start, free, town 123")]

    // One of them is left open.
    [InlineData(
        "desktop: start, sign-in Wilma, play 1; laptop: start, sign-in Wilma, asked, load, play 2, wait 70, free; "
            + "desktop: play 3, asked, load, town 12")]

    // The answer is about a cloud save that the other computer has replaced since.
    [InlineData("desktop: start, sign-in Wilma, play 1; laptop: start, sign-in Wilma, asked; desktop: play 2; laptop: keep, asked, load, town 12")]
    [InlineData(
        "desktop: start, sign-in Wilma, play 1; laptop: start, sign-in Wilma, asked; desktop: play 2; laptop: load, town 1, play 3, asked, load, town 12")]

    // Without a connection, both computers change the town.
    [InlineData(
        "desktop: start, sign-in Wilma, play 1, quit; laptop: start, sign-in Wilma, asked, load, play 2; "
            + "desktop: start offline, play 3, quit, start, asked, keep, town 13; laptop: play 4, asked, load, town 13")]

    // The game is killed between a save and its upload.
    [InlineData("desktop: start, sign-in Wilma, play 1, disconnect, play 2, kill, start, free, town 12, play 3, quit, start, free, town 123")]

    // The newest save on the computer is damaged, and the player continues the one before it without a connection.
    [InlineData("desktop: start, sign-in Wilma, play 1, quit, copy, start, play 2, quit, damage, start offline, play 3, quit, start, asked, load, town 12")]

    // Two players on one computer.
    [InlineData("desktop: start, sign-in Wilma, play 1, sign-out, town 1, sign-in Theo, free, town 1, play 2, sign-out, sign-in Wilma, asked, load, town 1")]
    [InlineData("desktop: start, sign-in Wilma, play 1, sign-out, play 2, quit, start, sign-in Wilma, asked, keep, town 12")]
    [InlineData("desktop: start, sign-in Wilma, play 1, sign-out, quit, start, free, town 1")]

    // After the link, nobody can open the cloud save of Theo any more, which another computer has continued.
    [InlineData(
        "desktop: start, sign-in Wilma, play 1; tablet: start, sign-in Theo, play 2; laptop: start, sign-in Theo, asked, load; "
            + "tablet: play 3; desktop: code; laptop: link, asked, load, town 23, link, asked, keep, town 23")]

    // A player with the server that the game contains, whose clock is wrong.
    [InlineData("desktop: start alone, play 1, clock 1440, play 2, clock -1440, disconnect, play 3, kill, start alone, wait 70, free, town 123")]

    // The same player restores an old save. If the newest one is damaged instead, the server still has what was lost.
    [InlineData("desktop: start alone, play 1, quit, copy, start alone, play 2, quit, restore, start alone, wait 10, free, town 1")]
    [InlineData("desktop: start alone, play 1, quit, copy, start alone, play 2, quit, damage, start alone, asked, load, town 12, quit, start alone, free")]

    // The same player tries another server in between.
    [InlineData("desktop: start alone, play 1, quit, start, play 2, quit, start alone, wait 10, free, town 12")]
    [InlineData("desktop: start, sign-in Wilma, play 1, quit, start alone, play 2, quit, start, wait 10, free, town 12")]
    [InlineData("desktop: start, sign-in Wilma, play 1, quit; laptop: start, sign-in Wilma, asked, load, play 2, quit; "
        + "desktop: start alone, play 3, quit, start, asked, keep, town 13")]
    public void Nothing_is_replaced_without_a_question(string steps)
    {
        using var players = new TownPlayers();
        players.Play(steps);
    }
}
