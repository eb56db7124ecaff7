using System.Runtime.Versioning;

namespace Harborside.Engine.Tests;

/// <summary>Runs the real program from its copy, with a script instead of the game.</summary>
[SupportedOSPlatform("linux")]
public sealed class ReminderProgramTests : IDisposable
{
    private const string BusVariable = "DBUS_SESSION_BUS_ADDRESS";

    private readonly string _folder = Directory.CreateTempSubdirectory("harborside-tëst-").FullName;
    private readonly string? _bus = Environment.GetEnvironmentVariable(BusVariable);

    public ReminderProgramTests() => Assert.SkipUnless(OperatingSystem.IsLinux(), "Needs a Linux desktop");

    [Fact]
    public async Task Notification_is_shown_and_starts_the_game_although_its_folder_was_deleted()
    {
        using var desktop = await OpenDesktop();
        desktop.Reaction = "ActionInvoked";
        var (game, played) = (Path.Combine(_folder, "my game"), Path.Combine(_folder, "played"));
        File.WriteAllText(game, $"#!/bin/sh\necho \"$@\" > '{played}.new'\nmv '{played}.new' '{played}'\n");
        File.SetUnixFileMode(game, (UnixFileMode)0b111_101_101);
        var gameFolder = CreateGameFolder();
        ScheduleNotification("There is tea.");
        new ReminderProgram(_folder, ["--data", "my towns"]).Start(game, gameFolder);
        Directory.Delete(gameFolder, recursive: true);

        await Wait(() => File.Exists(played));
        Assert.Contains("There is tea.", desktop.Texts);
        Assert.Equal("--data my towns harborside:show\n", File.ReadAllText(played));
        await Wait(HasEnded);
    }

    [Fact]
    public async Task No_notification_is_shown_if_the_game_was_deleted()
    {
        using var desktop = await OpenDesktop();
        ScheduleNotification("There is tea.");
        new ReminderProgram(_folder, []).Start(Path.Combine(_folder, "gone"), CreateGameFolder());
        await Wait(() => File.Exists(LockPath) && HasEnded());
        Assert.Empty(desktop.Texts);
    }

    [Fact]
    public void Each_version_of_the_game_has_one_copy_and_older_ones_are_deleted()
    {
        var gameFolder = CreateGameFolder();
        var first = ReminderCopy.Create(gameFolder, _folder);
        Assert.Equal(first, ReminderCopy.Create(gameFolder, _folder));
        File.SetLastWriteTimeUtc(Path.Combine(gameFolder, "Harborside.Reminder.dll"), DateTime.UnixEpoch);
        var second = ReminderCopy.Create(gameFolder, _folder);
        Assert.True(File.Exists(second));
        Assert.False(File.Exists(first));
        Assert.Single(Directory.GetDirectories(Path.Combine(_folder, "Reminder")));
    }

    [Fact]
    public void Missing_program_and_its_executable_bit_are_restored()
    {
        var gameFolder = CreateGameFolder();
        var program = ReminderCopy.Create(gameFolder, _folder);
        File.SetUnixFileMode(Path.Combine(gameFolder, Path.GetFileName(program)), UnixFileMode.UserRead | UnixFileMode.UserWrite);
        File.Delete(program);

        Assert.Equal(program, ReminderCopy.Create(gameFolder, _folder));
        Assert.True(File.GetUnixFileMode(program).HasFlag(UnixFileMode.UserExecute));
    }

    [Theory]
    [InlineData("Harborside.Reminder")]
    [InlineData("Harborside.Reminder.dll")]
    public void Damaged_program_does_not_crash_the_game_that_starts_it(string damaged)
    {
        var gameFolder = CreateGameFolder();
        File.WriteAllText(Path.Combine(gameFolder, damaged), "damaged");
        new ReminderProgram(_folder, []).Start("/bin/true", gameFolder);
    }

    public void Dispose()
    {
        Environment.SetEnvironmentVariable(BusVariable, _bus);
        Directory.Delete(_folder, recursive: true);
    }

    private string LockPath => Path.Combine(_folder, "Reminder.lock");

    private static async Task Wait(Func<bool> condition)
    {
        var end = DateTime.UtcNow + PrivateDesktop.Timeout;
        while (!condition() && DateTime.UtcNow < end)
            await Task.Delay(50, TestContext.Current.CancellationToken);
        Assert.True(condition());
    }

    private static async Task<PrivateDesktop> OpenDesktop()
    {
        var desktop = await PrivateDesktop.Open();
        await desktop.ShowNotifications();
        Environment.SetEnvironmentVariable(BusVariable, desktop.Address);
        return desktop;
    }

    // A copy contains all files of the game's folder that are needed to create another one.
    private string CreateGameFolder() =>
        Path.GetDirectoryName(ReminderCopy.Create(AppContext.BaseDirectory, Path.Combine(_folder, "games")))!;

    private void ScheduleNotification(string text) =>
        new NotificationSchedule(_folder).Write([new ScheduledNotification(DateTime.UtcNow.AddSeconds(1), "Harborside", text, "harborside:show")]);

    private bool HasEnded()
    {
        try
        {
            using var free = new FileStream(LockPath, FileMode.Open, FileAccess.ReadWrite, FileShare.None);
            return true;
        }
        catch (IOException)
        {
            return false;
        }
    }
}
