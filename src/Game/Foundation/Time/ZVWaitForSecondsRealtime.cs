namespace Ostrelle.Game;

/// <summary>Lets a routine wait by the server's clock.</summary>
public sealed class ZVWaitForSecondsRealtime(double seconds) : Wait
{
    private readonly DateTime wait_till = ServerTime.pCurrentTime.AddSeconds(seconds);

    public override bool IsOver => ServerTime.pCurrentTime >= wait_till;
}
