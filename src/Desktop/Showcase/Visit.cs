using System.Numerics;

namespace Ostrelle.Desktop;

/// <summary>
/// Goes from the main menu straight into a level or another state of the game. For pictures it leaves out a match's
/// opening, and kicks: now into a corner, now beside the goal.
/// </summary>
internal sealed class Visit : Component
{
    /// <summary>So far to the side a ball is bent on twenty metres.</summary>
    private const float Swerve = 7.2f;

    private static readonly Vector3[] targets = [new(-2.8f, 2.2f, 0), new(2.9f, 2, 0), new(-1.6f, 0.8f, 0), new(5, 1.5f, 0)];

    /// <summary>They need what comes before them: the login, a match.</summary>
    private static readonly string[] followers = [States.Home, States.Blitz, States.PostMatch, States.PostMatchFail];

    /// <summary>Counted from 1; with 0 the state is entered.</summary>
    public int level;

    public string state = "";

    public bool kicks;
    private bool hasLoggedIn;
    private int shots;
    private float waited;

    /// <summary>The menu has been left.</summary>
    [Runtime] public bool HasBegun { get; private set; }

    public static Visit Begin(int level, string state, bool kicks) =>
        new SceneObject("Visit") { SurvivesSceneLoads = true }.Add<Visit>(v => (v.level, v.state, v.kicks) = (level, state, kicks));

    protected override void OnFrame()
    {
        KeepPopupsAway();
        if (!HasBegun && !hasLoggedIn) LogIn();
        if (!HasBegun && UiMainMenu.HasInstance() && UiMainMenu.Instance.isShown && !ResourceManager.IsCovered)
        {
            HasBegun = true;
            if (kicks) GameDataConfig.SetBool("EnableCutscene", false);
            if (level > 0) SinglePlayerLogic.PlayLevel(level - 1);
            else EnterState();
        }
        if (!kicks || Scenes.FindFirst<ScenarioLogic>() is not { AcceptingSwipes: true } logic) waited = 0;
        else if ((waited += Clock.Delta) > 1) Kick(logic);
    }

    /// <summary>Who has played before is asked how to log in.</summary>
    private void LogIn()
    {
        if (ResourceManager.IsCovered || Scenes.FindFirst<HomeLogic>() is not { _LoginUI: { isInteractive: true, Object.Active: true } } home) return;
        hasLoggedIn = true;
        home.OnClickGuestPlay();
    }

    private void EnterState()
    {
        var states = GraskFSM.pInstance._states.Where(static s => s.IsDriven).Select(static s => s.name).Except(followers).ToList();
        if (!states.Contains(state))
        {
            Log.Error($"Nothing begins with the state '{state}', but '{string.Join("', '", states)}'.");
            return;
        }
        if (GraskFSM.pInstance.current.name == state) return;
        // For longer, the menu would congratulate on modes that nobody has won.
        MedalSystemManager._OverrideMedalsCountForMode = true;
        UiMainMenu.Instance.OnModeSelect(state);
        MedalSystemManager._OverrideMedalsCountForMode = false;
    }

    /// <summary>The menu's popups would come up over what is visited. A reward that nobody has collected comes again the next time.</summary>
    private void KeepPopupsAway()
    {
        if (!HasBegun) Scenes.FindFirst<UserNotifyManager>()?._UserNotifyList.Clear();
        if (RewardPopupPanel.pIsPopupShown) Scenes.FindFirst<RewardPopupPanel>()?.Object.Destroy();
    }

    /// <summary>Round the wall, from the side on which the target lies.</summary>
    private void Kick(ScenarioLogic logic)
    {
        var target = targets[shots++ % targets.Length];
        var bend = -MathF.Sign(target.X);
        var distance = logic.goal.bottomCenter.Position.Z - logic.ball.Transform.Position.Z;
        var flicks = logic.Get<FlickInterpreter>()!;
        flicks.OnKick.Raise(new KickData { isValid = true, worldTarget = target - Vector3.UnitX * bend * Swerve * MathF.Pow(distance / 20, 2) });
        flicks.OnCurlDataUpdated.Raise(new CurlData { curlForce = new(bend, 0) });
    }
}
