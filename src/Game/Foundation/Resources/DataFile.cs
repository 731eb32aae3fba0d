using System.Collections;

namespace Ostrelle.Game;

/// <summary>
/// A data file as a record that stays in memory. It is read once, a second time in a later frame if that failed, and
/// anew whenever a new version of it has come. A file that can't be read leaves the record as it was.
/// </summary>
/// <param name="onMissing">What the log says of a file that can't be loaded; {0} is its path.</param>
/// <param name="onUnreadable">What it says of a text that is no such record; {1} is the reason.</param>
/// <param name="isVital">The game can't go on without it.</param>
public sealed class DataFile<T>(string name, string onMissing, string onUnreadable, bool isVital = false) where T : class
{
    private bool isLastTry;
    private bool isUnderWay;

    /// <summary>Raised whenever reading has come to its end, successful or not.</summary>
    public readonly Signal OnSettled = new();

    /// <summary>None before the file has been read.</summary>
    public T Record { get; private set; }

    /// <summary>Whether reading has come to its end: without a record, there will be none.</summary>
    public bool IsSettled { get; private set; }

    public void Load()
    {
        UpdateManager.AddUpdateListener(name, Reload);
        if (!isUnderWay) Reload(name);
    }

    private void Reload(string path)
    {
        (isUnderWay, isLastTry) = (true, false);
        Request();
    }

    private void Request() => ResourceManager.Load<string>(name, OnLoaded, dontDestroyOnLoad: true);

    private void OnLoaded(string text)
    {
        if (text is null) ZVDebug.LogError(string.Format(onMissing, name));
        else if (Read(text) is { } record)
        {
            Record = record;
            ResourceManager.Unload(name);
            Settle();
            return;
        }
        if (isLastTry) Settle();
        else UtBehaviour.RunRoutine(TryAgain());
    }

    /// <summary>What stands before the first element, such as a mark of the text's encoding, is no XML.</summary>
    private T Read(string text)
    {
        try
        {
            return Utilities.DeserializeFromXml<T>(text[Math.Max(0, text.IndexOf('<'))..], name, rethrow: true);
        }
        catch (Exception e) when (e is InvalidOperationException or System.Xml.XmlException or FormatException)
        {
            ZVDebug.LogError(string.Format(onUnreadable, name, e.Message));
            return null;
        }
    }

    /// <summary>A bad copy that had been fetched is gone by now; the file that ships takes its place.</summary>
    private IEnumerator TryAgain()
    {
        isLastTry = true;
        yield return null;
        ResourceManager.Unload(name, forceUnload: true);
        Request();
    }

    private void Settle()
    {
        (isUnderWay, IsSettled) = (false, true);
        if (isVital && Record is null) DamagedData.Report(name);
        OnSettled.Raise();
    }
}
