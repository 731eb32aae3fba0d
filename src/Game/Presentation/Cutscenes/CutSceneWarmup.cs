namespace Ostrelle.Game;

/// <summary>The player and his opponents warm up on the pitch.</summary>
public sealed partial class CutSceneWarmup : CutSceneBase
{
    public const string ANIM_PARAM_STAGE = "Stages";
    public const string ANIM_PARAM_TYPE = "Players";

    /// <summary>The camera's; what has run of its flight tells when play begins.</summary>
    public ClipMachine mCameraController;
    public ClipMachine mPlayerController;

    public SceneObject _CutSceneAvatar;
    public Transform _LocalPlayerSpot;
    public Transform _Opponents1;
    public Transform _Opponents2;
    public Transform _Opponents3;

    /// <param name="parameters">The city, the player's outfit, the opponents' outfits or none, none, the number of players.</param>
    public override void Run(object[] parameters)
    {
        // There is a flight for one, for two and for four.
        var players = (int)parameters[4] is var count && count >= 3 ? 4 : count;
        foreach (var machine in (ClipMachine[])[mPlayerController, mCameraController])
        {
            machine.Set(ANIM_PARAM_STAGE, (int)parameters[0]);
            machine.Set(ANIM_PARAM_TYPE, players);
        }
        ShowOwnPicture(Place("LocalPlayer", _LocalPlayerSpot, parameters[1] as OutfitData));
        if (parameters[2] is OutfitData[] { Length: > 0 } outfits && outfits[0] is not null) PlaceOpponents(outfits);
    }

    /// <summary>Shows the city's stadium once more, and comes back to the players.</summary>
    public void FlyIn()
    {
        SoftCut.Start();
        GetInChildren<AimedCamera>().FlyIn(StageFlights.All[mCameraController.GetInt(ANIM_PARAM_STAGE)]);
    }

    private void PlaceOpponents(OutfitData[] outfits)
    {
        var places = new[] { (nameof(_Opponents1), _Opponents1), (nameof(_Opponents2), _Opponents2), (nameof(_Opponents3), _Opponents3) };
        for (var i = 0; i < places.Length; i++)
        {
            var (name, place) = places[i];
            if (i >= outfits.Length) place.Object.SetActive(false);
            else ShowPicture(Place(name, place, outfits[i]), outfits[i]?.ID);
        }
    }

    private CutScenePlayer Place(string name, Transform place, OutfitData outfit)
    {
        var man = Utilities.Instantiate<CutScenePlayer>(_CutSceneAvatar, name, place.Object);
        man.SetUp(outfit);
        return man;
    }

    /// <summary>In online matches each player's picture is shown with him.</summary>
    private static partial void ShowOwnPicture(CutScenePlayer man);

    private static partial void ShowPicture(CutScenePlayer man, string user);
}
