using System.Text.Json;

namespace Ostrelle.Game;

/// <summary>Lists of players and of what they send each other, as the service answers with them.</summary>
internal static class ServiceReply
{
    /// <summary>Says above an empty list why it is empty. Without an answer there may be something all the same.</summary>
    public static void Explain(Label reason, Label advice, bool isAnswered, string none, string hint) =>
        (reason.Text, advice.Text) = isAnswered ? (Localization.Get(none), Localization.Get(hint)) : (Localization.Get("no_internet"), Localization.Get("no_net_desc"));

    /// <summary>None where there is no list: the service says "true" or "false" then, and what can't be read is reported.</summary>
    public static List<T> ReadList<T>(string reply) where T : class
    {
        if (Utilities.Equals(reply, "true") || Utilities.Equals(reply, "false")) return null;
        try
        {
            return Json.ReadList<T>(reply);
        }
        catch (JsonException e)
        {
            ZVDebug.LogException(e);
            return null;
        }
    }
}
