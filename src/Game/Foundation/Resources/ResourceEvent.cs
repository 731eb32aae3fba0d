namespace Ostrelle.Game;

public enum ResourceEvent
{
    ERROR = 0, COMPLETE = 1, PROGRESS = 2,
}

/// <summary>
/// Hears how a load goes: progress any number of times, then exactly one COMPLETE or ERROR. That one may come inside
/// the call that starts the load.
/// </summary>
public delegate void ResourceEventHandler(ResourceEvent inEvent, string inURL, object inObject, object inUserData);
