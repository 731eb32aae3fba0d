namespace Ostrelle.Game;

/// <summary>The teams walk out. The warm-up follows.</summary>
public sealed class CutsceneMatchStart : CutSceneBase
{
    public const string Opening = "cutscenes.gpak/PfPlayer_Cutscene";
    public const string WarmUp = "cutscenes.gpak/PfPlayer_Warmup";

    public const string ANIM_PARAM_STAGE = "Stages";
    public const string ANIM_PARAM_TYPE = "Type";

    public ClipMachine mCameraController;
    public ClipMachine mPlayerController;

    /// <summary>How many ways there are to film it.</summary>
    public int _CamTypes = 2;

    /// <summary>In seconds.</summary>
    public float _AnimDuration = 6;

    public SceneObject _CutSceneAvatar;
    public SceneObject _CutScenGoalie;

    /// <summary>A place for each man; the last one of a team is its captain.</summary>
    public Transform[] _LocalPlayerSpot = [];
    public Transform[] _Opponents1 = [];
    public Transform[] _Opponents2 = [];
    public Transform[] _Opponents3 = [];
    public Transform _Goalie;

    private float mAnimTimer;
    private int mStage;
    private int mPlayersCount;
    private OutfitData mLocalPlayer;
    private OutfitData[] mOpponentsOutfits;
    private DefenderOutfit wallOutfit;

    /// <param name="parameters">The city, the player's outfit, the opponents' outfits or that of the wall, the keeper's outfit, the number of players.</param>
    public override void Run(object[] parameters)
    {
        mStage = (int)parameters[0];
        mLocalPlayer = parameters[1] as OutfitData;
        mOpponentsOutfits = parameters[2] as OutfitData[];
        wallOutfit = parameters[2] as DefenderOutfit;
        mPlayersCount = (int)parameters[4];
        mPlayerController.Set(ANIM_PARAM_STAGE, mStage);
        mCameraController.Set(ANIM_PARAM_TYPE, Chance.Range(0, _CamTypes));
        mCameraController.Set(ANIM_PARAM_STAGE, mStage);
        Fill(_LocalPlayerSpot, mLocalPlayer);
        FillOpponents();
        Utilities.Instantiate<CutSceneAvatar>(_CutScenGoalie, "Goalie", _Goalie.Object).Initialize(parameters[3] as OutfitData);
        mAnimTimer = _AnimDuration;
    }

    /// <summary>Also for those who want to skip ahead.</summary>
    public void RunWarmUpScene()
    {
        mAnimTimer = 0;
        ZVAnalyticsManager.SendStep(ZVAnalyticEventsData.pInstance._MatchCutsceneStarts);
        CutsceneManager.StartMovie(WarmUp, null, [mStage, mLocalPlayer, mOpponentsOutfits, null, mPlayersCount]);
    }

    protected override void OnFrame()
    {
        if (mAnimTimer <= 0) return;
        mAnimTimer -= Clock.Delta;
        if (mAnimTimer <= 0) RunWarmUpScene();
    }

    /// <summary>Against one opponent all men are his; against three each brings his own.</summary>
    private void FillOpponents()
    {
        if (mOpponentsOutfits is not { Length: > 0 } outfits)
        {
            Fill(_Opponents1, null, hasCaptain: false);
            Fill(_Opponents2, null, hasCaptain: false);
            return;
        }
        if (outfits[0] is null) return;
        var areThree = outfits is [_, not null, not null, ..];
        Fill(_Opponents1, outfits[0]);
        Fill(_Opponents2, areThree ? outfits[1] : outfits[0], areThree);
        Fill(_Opponents3, areThree ? outfits[2] : outfits[0], areThree);
    }

    private void Fill(Transform[] places, OutfitData outfit, bool hasCaptain = true)
    {
        for (var i = 0; i < places.Length; i++)
        {
            var man = Utilities.Instantiate<CutSceneAvatar>(_CutSceneAvatar, places[i].Object.Name, places[i].Object);
            man._IsDefender = !hasCaptain || i < places.Length - 1;
            man.Initialize(outfit);
            if (outfit is null && wallOutfit) wallOutfit.Dress(man.Object);
            man.PlayWalkAnim();
            man.ShowBall(false);
        }
    }
}
