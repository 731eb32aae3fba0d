namespace Ostrelle.Game;

/// <summary>What one hears in a city's stadium; an empty name stands for silence.</summary>
/// <param name="Place">What lies around the stands: a market, the sea.</param>
/// <param name="Mulligan">A shot is taken again.</param>
public sealed record StadiumSounds(string Place, string Low, string High, string Groan, string Song, string Mulligan, string[] Calls)
{
    private static readonly StadiumSounds none = new("", "", "", "", "", "", []);
    private static readonly StadiumSounds street =
        new("Place_Street", "", Sounds.DroneHighStreet, Sounds.KickFailStreet, Sounds.SongStreet, "FavellaMulligan", Sounds.LoyaltyStreet);
    private static readonly StadiumSounds indoor =
        new("Place_Indoor", "", Sounds.DroneHighIndoor, Sounds.KickFailIndoor, Sounds.SongIndoor, "JuniorMulligan", Sounds.LoyaltyIndoor);
    private static readonly StadiumSounds national =
        new("Place_National", "", Sounds.DroneHighNational, Sounds.KickFailNational, Sounds.SongNational, "NationalMulligan", Sounds.LoyaltyNational);
    private static readonly StadiumSounds tutorial = new(
        "Place_National", "WorldCupCrowdLowDrone", "SFX-BigStadiumCrowdCheerLoopable", Sounds.KickFailNational, "FTUETheme", "WorldCupMulligan", []);
    private static readonly StadiumSounds large =
        tutorial with { Song = "Pitch4Intro", Calls = ["WorldCupClaps", "AirHornSteady", "AirHornRapid"] };

    private static readonly StadiumSounds island = large with { Place = "Place_OverSea" };
    private static readonly StadiumSounds mountain = large with { Place = "Place_SnowCliff" };

    public static StadiumSounds Of(Stage stage) => stage switch
    {
        Stage.Street => street,
        Stage.Indoor => indoor,
        Stage.National => national,
        Stage.FTUE => tutorial,
        Stage.OverSea => island,
        Stage.SnowCliff => mountain,
        Stage.International => large,
        _ => none,
    };
}
