/*
 * Lists the achievements; PersistentData makes its array of flags as long as this list.
 */
namespace Ostrelle.Game;

public enum AchievementType
{
    /// <summary>
    /// Values count up from 0 in this order, so a name put in between shifts the later ones.
    /// </summary>
    CarFire, WaterJug, DanceStyle, SpectatorBall, MultiplePowerups, CrotchShot, GoalieHeadShot, Strikeout, Trickshot,
    HitCamera, BlitzThreeTimes, CornerKick, HitFrozenDefender, HitYourself, PerfectFTUE, GreatAim, FirstEquip,
    UnlockAllVideos, WaitForBlitz, BlitzTopScore, TicketCollector, ScoreHundred, ScoreThousand, ScoreTenThousand,
    LookingGood, LoginWeek, LoginMonth, FireballFrozenDefender, FavelaFinish, JuniorFinish, NationalFinish, WorldFinish,
    DevNameJersey, WorldCupReady, ScoreTizo,
}
