namespace Ostrelle.Game;

/// <summary>The landscape of the career, from city to city.</summary>
public sealed class CareerMap : BaseBehaviour
{
    public const string LevelLBName = "ostrelle_special_mission_lb_";
    public const string GlobalLBName = "ostrelle_special_mission_lb_overall";
    public const string EnteredInEvent = "EneterInEvent";
    public const string SetLocalNotifications = "EventsLocalNotifSet";
    public const string SagaRoundIndex = "SagaRoundIndex";
    public const string GiftRewardKey = "GiftRewardKey";

    /// <summary>The tiles of all levels, in their order.</summary>
    public static readonly List<MapSlot> MapSlots = [];

    public static CareerMap pInstance { get; private set; }

    /// <summary>The level just played has opened the next one: the map leads the player there.</summary>
    public static bool pMovePlayer { get; set; }

    /// <summary>While set, matches leave the boards of events alone.</summary>
    public static bool pResetEvents { get; set; }

    /// <summary>Nobody has come further yet than to this level.</summary>
    /// <param name="inLevel">Its place in the career, counted from 0.</param>
    public static bool IsLevelUnlocked(int inLevel) => inLevel >= (StageManager.CurrentStageMatchInfo?.Length ?? 0);

    protected override void OnWake() => pInstance = this;
}
