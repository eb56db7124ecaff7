using System.Collections;
using Harborside.Desktop;
using Harborside.Engine;

if (StartOptions.Parse(args) is not { } options)
{
    Console.Error.WriteLine($"Usage: {StartOptions.Usage}");
    return 2;
}

var errors = 0;
Log.Logged += entry => errors += entry.Type is LogType.Warning or LogType.Log ? 0 : 1;
var folder = options.DataFolder ?? Application.GetUserFolder("Harborside");
using var folderLock = DataFolderLock.Take(folder);
if (folderLock == null)
    return 0;
using var application = new Application { DataFolder = folder };
try
{
    application.OpenWindow(new WindowOptions("Harborside", options.Size.Width, options.Size.Height, options.IsOffscreen));
}
catch (NoGraphicsException exception)
{
    Console.Error.WriteLine(exception.Message);
    return 1;
}
folderLock.SecondStart += application.Window!.BringForward;
application.Scenes.Register("Harbour", FirstScene.Build);
application.Scenes.Load("Harbour");
if (options.Seconds is { } seconds)
    application.StartRoutine(QuitAfter(seconds));
application.Run();

// Whoever starts the game without a window wants to know whether it works.
return options.IsOffscreen && errors > 0 ? 1 : 0;

IEnumerator QuitAfter(double seconds)
{
    yield return new WaitRealSeconds(seconds);
    yield return WaitForEndOfFrame.Instance;
    var picture = application.ReadScreen();
    if (!picture.Pixels.ContainsAnyExcept(picture.Pixels[0]))
        Log.Error("[Program] The picture is blank");
    if (options.Picture != null)
        File.WriteAllBytes(options.Picture, picture.ToPng());
    application.Quit();
}
