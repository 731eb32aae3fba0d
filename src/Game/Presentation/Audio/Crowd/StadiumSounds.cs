/*
 * Of maps a stage to one of a few prebuilt sets, shared between stages, from which
 * CrowdAudioController takes its drones, song, groan and calls.
 */
namespace Ostrelle.Game;

/// <summary>What one hears from the stands of a city's stadium; an empty name stands for silence.</summary>
/// <param name="Mulligan">A shot is taken again.</param>
public sealed record StadiumSounds(string Low, string High, string Groan, string Song, string Mulligan, string[] Calls)
{
    /// <summary>
    /// Calls is an empty array rather than null, because HandleOnLoyaltyUpdate reads its Length and
    /// starts no calls at 0.
    /// </summary>
    private static readonly StadiumSounds none = new("", "", "", "", "", []);
    private static readonly StadiumSounds street =
        new("", Sounds.DroneHighStreet, Sounds.KickFailStreet, Sounds.SongStreet, "FavellaMulligan", Sounds.LoyaltyStreet);
    private static readonly StadiumSounds indoor =
        new("", Sounds.DroneHighIndoor, Sounds.KickFailIndoor, Sounds.SongIndoor, "JuniorMulligan", Sounds.LoyaltyIndoor);
    private static readonly StadiumSounds national =
        new("", Sounds.DroneHighNational, Sounds.KickFailNational, Sounds.SongNational, "NationalMulligan", Sounds.LoyaltyNational);
    private static readonly StadiumSounds tutorial = new(
        "WorldCupCrowdLowDrone", "SFX-BigStadiumCrowdCheerLoopable", Sounds.KickFailNational, "FTUETheme", "WorldCupMulligan", []);
    /// <summary>
    /// Must stand below tutorial, which it copies: static fields are initialised in textual order.
    /// Pitch4Intro is a key of the crowd's refrains, so it plays once and Pitch4Loop follows.
    /// </summary>
    private static readonly StadiumSounds large =
        tutorial with { Song = "Pitch4Intro", Calls = ["WorldCupClaps", "AirHornSteady", "AirHornRapid"] };

    /// <summary>
    /// A stage not listed, such as Career, gets none instead of an exception.
    /// </summary>
    public static StadiumSounds Of(Stage stage) => stage switch
    {
        Stage.Street => street,
        Stage.Indoor => indoor,
        Stage.National => national,
        Stage.FTUE => tutorial,
        Stage.OverSea or Stage.SnowCliff or Stage.International => large,
        _ => none,
    };
}
