using System.Globalization;
using System.Xml.Serialization;

namespace Ostrelle.Game;

/// <summary>A maintenance window that is announced some days ahead.</summary>
public class ServerDownScheduled
{
    /// <summary>The windows are written down in the time of the maker's office.</summary>
    private static readonly TimeSpan behindUniversalTime = TimeSpan.FromHours(7);

    public string StartTime;
    public string EndTime;

    /// <summary>A new one starts the count of showings again.</summary>
    public string ModifiedTime;
    [XmlElement] public List<ServerDownMessage> Message;
    public int NoticeBeforeInDays;

    /// <summary>How often the announcement is shown; below 0, always.</summary>
    public int DisplayCount;

    /// <summary>Whether the announcement is due; counts this showing.</summary>
    public static bool ShouldShowMessage()
    {
        if (ServerDown.pInstance?.Scheduled is not { } window || !ServerTime.pIsReady) return false;
        if (string.IsNullOrEmpty(window.EndTime) || !ServerDown.TryParse(window.StartTime, out var start)
            || !ServerDown.TryParse(window.ModifiedTime, out var modified)) return false;
        var days = (start - (ServerTime.pCurrentTime - behindUniversalTime)).TotalDays;
        return days >= 0 && days <= window.NoticeBeforeInDays && (window.DisplayCount < 0 || window.Count(modified));
    }

    /// <summary>Call it once: it puts the window's times into the form that the message wants.</summary>
    public ServerDownMessage GetMessage()
    {
        var message = ServerDownMessage.Choose(Message);
        if (string.IsNullOrEmpty(message?.TimeFormat)) return message;
        StartTime = Format(StartTime);
        EndTime = Format(EndTime);
        return message;

        string Format(string time) =>
            ServerDown.TryParse(time, out var moment) ? moment.ToString(message.TimeFormat, CultureInfo.InvariantCulture) : time;
    }

    private bool Count(DateTime modified)
    {
        var count = 1;
        if (Preferences.GetText(ServerDown.SERVER_DOWN).Split('#') is [var shown, var times, ..]
            && ServerDown.TryParse(shown, out var before) && before == modified)
        {
            _ = int.TryParse(times, out var shownTimes);
            if (shownTimes >= DisplayCount) return false;
            count = shownTimes + 1;
        }
        Preferences.Set(ServerDown.SERVER_DOWN, $"{ModifiedTime}#{count}");
        return true;
    }
}
