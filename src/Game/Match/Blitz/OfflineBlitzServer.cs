namespace Ostrelle.Game;

/// <summary>Makes up blitz matches on the device.</summary>
public sealed class OfflineBlitzServer
{
    public void GetBlitzdData(Action<BlitzData> blitzCallback) => blitzCallback(new BlitzData());
}
