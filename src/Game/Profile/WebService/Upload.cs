namespace Ostrelle.Game;

/// <summary>
/// Tells the service how something stands now, one message at a time: it keeps what comes last, and an older one that came
/// late would win.
/// </summary>
/// <param name="send">Sends the state of this moment and hands the answer on.</param>
public sealed class Upload(Action<WebServiceEventHandler> send)
{
    private bool isOutdated;

    /// <summary>Raised when the service has heard the newest state, or hasn't answered.</summary>
    public readonly Signal OnDone = new();

    public bool IsUnderWay { get; private set; }

    /// <summary>The service has what this run of the game has sent last.</summary>
    public bool HasArrived { get; private set; }

    /// <summary>Sends now, or as soon as the last message has been answered.</summary>
    public void Send()
    {
        isOutdated = IsUnderWay;
        if (IsUnderWay) return;
        IsUnderWay = true;
        send(OnAnswer);
    }

    private void OnAnswer(WebServiceEvent inEvent, string inData, object inUserData)
    {
        if (inEvent is not (WebServiceEvent.COMPLETE or WebServiceEvent.ERROR)) return;
        (IsUnderWay, HasArrived) = (false, inEvent == WebServiceEvent.COMPLETE);
        if (isOutdated) Send();
        else OnDone.Raise();
    }
}
