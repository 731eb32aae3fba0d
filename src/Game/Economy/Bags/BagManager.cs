namespace Ostrelle.Game;

/// <summary>Knows the loot bags: what is in them and when they are given.</summary>
public static class BagManager
{
    private static bool mInitialized;

    public static void Init(params string[] filenames)
    {
        if (mInitialized)
        {
            ZVDebug.LogError("Bag.Manager is already initialised, ignoring call");
            return;
        }
        mInitialized = true;
    }
}
