using System.Collections;

namespace Ostrelle.Game;

/// <summary>Brings files from the content server into the cache, one after the other.</summary>
internal static class ContentFetcher
{
    /// <summary>The list may grow and shrink meanwhile. What fails is fetched at another time.</summary>
    public static IEnumerator Fetch(List<string> names, Mask category, Action onEach = null)
    {
        for (var i = 0; i < names.Count; i++)
        {
            var name = names[i];
            var address = PlatformUtilities.GetCDNPath(name);
            Log.Message($"Loading & caching {name}, from : {address}");
            yield return Wait.EndOfFrame;
            var transfer = Transfer.Get(address, limit: AnswerLimit.Bundle);
            yield return transfer;
            onEach?.Invoke();
            var error = transfer.Error.Length > 0 ? transfer.Error : Keep(name, transfer);
            if (error.Length > 0) ZVDebug.LogError($"Error! Failed to load & cache : {address}, Error : {error}", category);
        }
    }

    /// <summary>A full disk or a name that is not allowed must not end the whole run.</summary>
    private static string Keep(string name, Transfer transfer)
    {
        try
        {
            FileUtilities.AddToCache(name, transfer);
            return "";
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return e.Message;
        }
    }
}
