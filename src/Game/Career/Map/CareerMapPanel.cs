namespace Ostrelle.Game;

/// <summary>The flat map of levels. Its switches steer the way from a match back to the career on both maps.</summary>
public sealed partial class CareerMapPanel : GuiPanel
{
    public static CareerMapPanel pInstance { get; private set; }

    /// <summary>What the last level has brought.</summary>
    public static bool pAwardedCash { get; set; }
    public static bool pAwardedCoins { get; set; }
    public static bool pAwardedClothes { get; set; }

    /// <summary>The player is to be seen moving on to the next level.</summary>
    public static bool pMovePlayer { get; set; }

    /// <summary>The last level of a city has been completed.</summary>
    public static bool pStageCompleted { get; set; }

    /// <summary>Who arrives at a level is asked whether to play it.</summary>
    public static bool pShowPreLevelUI { get; set; } = true;

    protected override void OnWake()
    {
        base.OnWake();
        pInstance = this;
    }
}
