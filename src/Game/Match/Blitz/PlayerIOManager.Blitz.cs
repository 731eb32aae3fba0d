/*
 * Creates the offline blitz server on first access, keeps it on the singleton, and passes requests
 * for blitz data to it.
 */
namespace Ostrelle.Game;

public sealed partial class PlayerIOManager
{
    private OfflineBlitzServer blitzServer;

    public static OfflineBlitzServer BlitzServer => Instance.blitzServer ??= new OfflineBlitzServer();
}

public partial class PlayerIODatabase
{
    public void GetBlitzData(Action<BlitzData> blitzCallback) => PlayerIOManager.BlitzServer.GetBlitzdData(blitzCallback);
}
