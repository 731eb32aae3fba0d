using System.Diagnostics;

namespace Ostrelle.Game.Tests;

/// <summary>A game that sells a hat to a player with 100 gold, and dies over the second one after it has been paid.</summary>
internal static class KilledBuyer
{
    public static void Run(string folder)
    {
        Log.ToConsole = false;
        UserFolder.Enter(folder);
        GameDataConfig.Use();
        UserData.Load().HardCurrency = 100;
        Buy(static () => { });
        FrameLoop.Step(1 / 60f);
        Preferences.Flush();
        Buy(static () =>
        {
            // Whatever was asked to be written gets the time for it.
            Thread.Sleep(100);
            Process.GetCurrentProcess().Kill();
        });
    }

    private static void Buy(Action afterPaying) => new Purchase(CurrencyType.HardCurrency, 30, () =>
    {
        afterPaying();
        UserData.pInstance.AddToOwnedItems("hat", 1, inSave: true);
    }).Pay();
}
