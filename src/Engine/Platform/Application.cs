namespace Ostrelle.Engine;

/// <summary>The running program and its window as the game sees them.</summary>
public static class Application
{
    public static bool RunsInBackground { get; set; }

    public static bool IsFocused { get; private set; } = true;

    /// <summary>Raises the quit callbacks, then ends the program's loop.</summary>
    public static void Quit() => throw new NotImplementedException();

    /// <summary>Hands a http, https, mailto or sms address to the system.</summary>
    public static void OpenAddress(string address) => throw new NotImplementedException();
}
