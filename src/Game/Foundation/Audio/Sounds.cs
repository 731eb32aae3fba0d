/*
 * Supplies clip names for AudioController, which joins a name to its bundle path, so BagFalls is
 * loaded as sounds.gpak/Bag_Falls. The single names are constants, and the arrays suit the
 * overloads that pick one of several. A name that finds no clip makes the play return null, so a
 * misspelling is heard as silence.
 */
namespace Ostrelle.Game;

/// <summary>The names of clips that several parts of the game play.</summary>
public static class Sounds
{
    /// <summary>
    /// The text is what counts, not the constant's name: KickFailIndoor plays
    /// JuniorCrowdDisappointed. A constant can be renamed along with its uses, a text only together
    /// with its clip.
    /// </summary>
    public const string KickFailStreet = "CrowdDisappointed";
    public const string SongStreet = "Music_Env_Street";
    public const string DroneHighStreet = "Env_Street";
    public const string KickFailIndoor = "JuniorCrowdDisappointed";
    public const string SongIndoor = "Music_Env_Indoor";
    public const string DroneHighIndoor = "Env_Indoor";
    public const string KickFailNational = "WorldCupCrowdAwwMedium";
    public const string SongNational = "Music_Env_National";
    public const string DroneHighNational = "Env_National";

    /// <summary>
    /// PlayMusic loops unless told otherwise, and a looping piece is never announced as ended; an
    /// intro that is to hand over through OnSoundEvent must be started with loop false.
    /// </summary>
    public const string MainMenuMusicIntro = "Red_Ede_Vuder_15s_Intro";
    public const string MainMenuMusicLoop = "Red_Ede_Vuder_30s_Loop";

    public const string FireBallIgnite = "FireballIgnite";
    public const string FireBallFlying = "FireballFlying";
    public const string FireBallUsed = "FireballAsplode";
    /// <summary>
    /// The word Loop in a name sets nothing: PlaySFX plays once unless its loop argument is true. A
    /// looping effect gets no return timer and keeps its source until it is stopped, by this same
    /// name or by its category.
    /// </summary>
    public const string FireBallBurningLoop = "FireballBurningLoop";
    public const string CarFireLoop = "CarFireLoop";
    public const string IceBallFreeze = "IceBallFreeze";
    public const string IceBallFlying = "IceballFlying";
    public const string IceBallUsed = "IceballShatter";
    public const string MultiBallIgnite = "MultiballIgnite";
    public const string MultiBallFlying = "MultiballFlying";
    public const string MultiBallUsed = "MultiballAsplode";

    public const string SelectingComboBooster = "Booster_Combo_Variation";
    public const string SelectingFireBooster = "Booster_Fire";
    public const string SelectingIceBooster = "Booster_Freezeball";
    public const string SelectingMultiBooster = "Booster_Multiball";

    public const string LockedStage = "Stage_Locked";
    public const string BallUnlockingLoop = "New_Stage_Unlocking_Ball_Moving_Loop";
    public const string UnlockingBallLandsOnStage = "New_Stage_Unlocking_Ball_Lands_On_Stage";
    public const string StarPing = "FreeS_glass_ping";

    public const string BagFalls = "Bag_Falls";
    public const string BagTapFirst = "Bag_First_Tap";
    public const string BagTapAdditonal = "Bag_Tap_Additional";
    public const string BagMeterFillingLoop = "Bag_Meter_Filling_Up_Loop";
    public const string BagMeterHitsTop = "Bag_Meter_Hits_Top";
    public const string CashLoop = "Get_Cash_Loop";
    public const string PurchaseWithGold = "Purchase_With_Gold";
    public const string PutOnHat = "Put_On_Hat";
    public const string Joker = "Joker_7";
    public const string Prize = "FreeS_multimedia_tone_signifies_end";

    public const string MatchFound = "Tournament_Match_Found";
    public const string CountDown = "Timer_Countdown";
    public const string TimesUp = "Times_Up";
    public const string SinglePlayerScoreFillUp = "Stage_Complete_Score_Fillup";
    public const string Win = "Stage_Win";
    public const string Lose = "Stage_Lose";

    /// <summary>What the crowd of a stage lets itself hear now and then; the street has no stands.</summary>
    public static readonly string[] LoyaltyStreet = [];

    /// <summary>
    /// The readonly keyword fixes the array, not its entries; writing to one would change it for
    /// all readers.
    /// </summary>
    public static readonly string[] LoyaltyIndoor = ["JuniorLeagueClaps"];
    public static readonly string[] LoyaltyNational = ["NationalLeagueClaps", "AirHornSteady", "AirHornRapid"];

    /// <summary>
    /// PlayVO can draw one of these, or with a percentage first decide whether to speak at all: at
    /// 30, a roll below 30 plays.
    /// </summary>
    public static readonly string[] MatchLoseVOs =
        ["VO_Good_Effort_8", "VO_Give_It_Another_Go_6", "VO_Try_Again_Mate_1", "VO_Unlucky_6"];

    public static readonly string[] MatchWonVOs =
    [
        "VO_Well_Played_12", "VO_Bravo_2", "VO_Great_Game_7", "VO_Great_Win_6", "VO_Impressive_1", "VO_Nice_Win_1",
        "VO_What_A_Finish_2",
    ];
}
