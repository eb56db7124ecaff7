using System.Diagnostics;

namespace Harborside.Engine;

/// <summary>How serious a log entry is. These numbers are sent to the error endpoint.</summary>
public enum LogType
{
    Error = 0,
    Assert = 1,
    Warning = 2,
    Log = 3,
    Exception = 4,
}

public readonly record struct LogEntry(LogType Type, string Text, string StackTrace);

/// <summary>The log of engine and game. Messages begin with the name of their class in square brackets.</summary>
public static class Log
{
    // The errors of the action that CombineErrors runs on this thread; null if it runs none.
    [ThreadStatic]
    private static (string? First, int Count)? _combined;

    /// <summary>Raised for every entry, on the thread that wrote it.</summary>
    public static event Action<LogEntry>? Logged;

    public static void Info(string text) => Write(LogType.Log, text, "");

    public static void Warning(string text) => Write(LogType.Warning, text, "");

    public static void Error(string text)
    {
        if (_combined is var (first, count))
            _combined = (first ?? text, count + 1);
        else
            Write(LogType.Error, text, new StackTrace(1, false).ToString());
    }

    /// <summary>Logs a text if something isn't true that the code relies on.</summary>
    public static void Assert(bool condition, string text)
    {
        if (!condition)
            Write(LogType.Assert, text, new StackTrace(1, false).ToString());
    }

    public static void Exception(Exception exception) => Write(LogType.Exception, $"{exception.GetType().Name}: {exception.Message}", exception.ToString());

    /// <summary>
    /// Runs an action and logs its errors as a single entry: the text of the first one and the number of the others. For data from other players, which can
    /// contain so many errors that logging each would freeze the game.
    /// </summary>
    public static void CombineErrors(Action action)
    {
        _combined = (null, 0);
        try
        {
            action();
        }
        finally
        {
            var (first, count) = _combined.Value;
            _combined = null;
            if (first != null)
                Error(count == 1 ? first : $"{first} (and {count - 1} more errors)");
        }
    }

    private static void Write(LogType type, string text, string stackTrace)
    {
        var output = type is LogType.Log ? Console.Out : Console.Error;
        output.WriteLine(type is LogType.Log ? text : $"{type}: {text}");
        if (type is LogType.Exception)
            output.WriteLine(stackTrace);
        Logged?.Invoke(new LogEntry(type, text, stackTrace));
    }
}
