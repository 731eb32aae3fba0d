namespace Ostrelle.Game;

public enum WebServiceEvent
{
    NONE = 0, PROGRESS = 1, COMPLETE = 2, ERROR = 3,
}

/// <summary>Hears the answer of the web service: the reply's data as JSON text, or what went wrong.</summary>
public delegate void WebServiceEventHandler(WebServiceEvent inEvent, string inData, object inUserData);
