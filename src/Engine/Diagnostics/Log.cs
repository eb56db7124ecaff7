using System.Diagnostics;

namespace Harborside.Engine;

/// <summary>How serious a log entry is. These numbers are sent to the error endpoint.</summary>
public enum LogType
{
    Error = 0,
    Warning = 2,
    Log = 3,
    Exception = 4,
}

public readonly record struct LogEntry(LogType Type, string Text, string StackTrace);

/// <summary>The log of engine and game. Messages begin with the name of their class in square brackets.</summary>
public static class Log
{
    /// <summary>Raised for every entry, on the thread that wrote it.</summary>
    public static event Action<LogEntry>? Logged;

    public static void Info(string text) => Write(LogType.Log, text, "");

    public static void Warning(string text) => Write(LogType.Warning, text, "");

    public static void Error(string text) => Write(LogType.Error, text, new StackTrace(1, false).ToString());

    public static void Exception(Exception exception) => Write(LogType.Exception, $"{exception.GetType().Name}: {exception.Message}", exception.ToString());

    private static void Write(LogType type, string text, string stackTrace)
    {
        var output = type is LogType.Log ? Console.Out : Console.Error;
        output.WriteLine(type is LogType.Log ? text : $"{type}: {text}");
        if (type is LogType.Exception)
            output.WriteLine(stackTrace);
        Logged?.Invoke(new LogEntry(type, text, stackTrace));
    }
}
