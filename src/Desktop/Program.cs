using System.Collections;
using System.Globalization;
using System.Runtime.InteropServices;
using Harborside.Desktop;
using Harborside.Engine;
using Harborside.Game;
using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.Device;
using Harborside.Game.UI;

if (StartOptions.Parse(args) is not { } options)
{
    Console.Error.WriteLine($"Usage: {StartOptions.Usage}");
    return 2;
}

// Texts for the player name their language. All others are for files and servers, which must not depend on the region of the system.
CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;

var folder = options.DataFolder ?? ServerAddresses.FindDataFolder(Application.UserFolder, options.Server);
var reminders = new ReminderProgram(folder, options.SameGame);
if (options.IsReminding)
{
    reminders.Start();
    return 0;
}

if (!Machine.HasFonts || !Resources.AreInstalled)
{
    // Not translated, because the texts may be missing as well.
    const string incomplete = "The folder of Harborside is incomplete. Please unpack or install the game again.";
    Console.Error.WriteLine(incomplete);
    if (!options.IsOffscreen)
        SystemDesktop.ShowMessage("Harborside", incomplete);
    return 1;
}

Features.Register();
var errors = 0;
Log.Logged += entry => errors += entry.Type is LogType.Warning or LogType.Log ? 0 : 1;

DataFolderLock? folderLock;
try
{
    folderLock = DataFolderLock.TryAcquire(folder, options.Link);
}
catch (FileLockedException exception)
{
    return Refuse(Localization.Key("start_hangs"), exception);
}
using var release = folderLock;
if (folderLock == null)
{
    // The running game has come to the front, as the player usually wants. A script that starts the game offscreen needs this one, so it gets
    // an error.
    Console.Error.WriteLine($"Another game is running on {folder}. Quit it first to play with other options.");
    return options.IsOffscreen ? 1 : 0;
}
try
{
    Directory.CreateDirectory(folder);
}
catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
{
    return Refuse(Localization.Format(Localization.Key("start_no_folder"), Localization.Literal(folder)), exception);
}
GameScenes.ReadAhead();
using var application = new Application { DataFolder = folder };
using var reporter = new ExceptionReporter(application);

// Notifications are also shown after a crash.
AppDomain.CurrentDomain.UnhandledException += (_, _) => reminders.StartIfNeeded();
var icon = ReadIcon();
try
{
    application.OpenWindow(new WindowOptions("Harborside", options.Size.Width, options.Size.Height, options.IsOffscreen)
    {
        Icon = icon,
        Reminders = reminders,
    });
}
catch (NoGraphicsException exception)
{
    return Refuse(Localization.Key("start_no_graphics"), exception);
}
using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, Close);
using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Close);
using var hangUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, Close);
if (!options.IsOffscreen)
{
    FullScreen.Initialize(application);
    _ = Task.Run(new UrlSchemeRegistration(QVBGameConstants.LinkScheme, "Harborside", icon).Claim);
}
folderLock.SecondStart = link =>
{
    if (link != "")
        application.OpenLink(link);
    return application.Window!.BringForward();
};
if (options.Link != "")
    application.OpenLink(options.Link);
application.OpenAudioDevice();
ServerAddresses.Current.Use(options.Server);
GameScenes.Start(application);
if (options.Seconds is { } seconds)
    application.StartRoutine(QuitAfter(seconds));
try
{
    application.Run();
}
finally
{
    // After a crash, the handlers for quitting still run.
    application.Quit();
    reminders.StartIfNeeded();
}

// Scripts start the game offscreen to check whether it works.
return options.IsOffscreen && errors > 0 ? 1 : 0;

// Tells the player why the game can't start. The translation needs an application, which doesn't exist yet.
int Refuse(ILocalizedString reason, Exception exception)
{
    using var temporary = new Application();
    var sentence = reason.Translate();
    Console.Error.WriteLine($"{sentence} ({exception.Message})");
    if (!options.IsOffscreen)
        SystemDesktop.ShowMessage("Harborside", sentence);
    return 1;
}

static byte[] ReadIcon()
{
    using var resource = typeof(StartOptions).Assembly.GetManifestResourceStream("ui-gameIcon")!;
    var icon = new byte[resource.Length];
    resource.ReadExactly(icon);
    return icon;
}

// If the program is ended from outside, it quits in the usual way and saves the game.
void Close(PosixSignalContext context)
{
    context.Cancel = true;
    application.Window?.Close();
}

IEnumerator QuitAfter(double seconds)
{
    yield return new WaitUntil(() => !Loader.IsLoading);
    yield return new WaitRealSeconds(seconds);
    yield return WaitForEndOfFrame.Instance;
    var picture = application.ReadScreen();
    if (!picture.Pixels.ContainsAnyExcept(picture.Pixels[0]))
        Log.Error("[Program] The picture is blank");

    // If the model couldn't be created, the title screen looks as usual, and tells the player only after a click on "Play".
    if (Loader.LastSceneRequest is IModelSceneRequest { Model: null })
        Log.Error("[Program] The game couldn't start");
    if (options.Picture != null)
        File.WriteAllBytes(options.Picture, picture.ToPng());
    application.Quit();
}
