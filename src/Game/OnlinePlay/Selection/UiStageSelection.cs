using Arena = Ostrelle.Game.ZVMatchArenaSettings.ZVMatchAreana;

namespace Ostrelle.Game;

/// <summary>Where players choose an online match: its kind, and the arena with its fee and prize.</summary>
public sealed partial class UiStageSelection : GuiSingleton<UiStageSelection>
{
    private const string Template = "onevsoneui.gpak/Panel-StageSelect";

    /// <summary>Whoever plays the match: set by the state or screen that has led here.</summary>
    public static Action<Arena> OnStageSelection;

    /// <summary>The player has come from the menu and has not chosen an arena since.</summary>
    private static bool isFirstLook;

    /// <summary>The two kinds of match of a state.</summary>
    public SceneObject _Toggles;
    public StageSelectionToggle _LeftSelection;
    public StageSelectionToggle _RightSelection;

    private string mShowingForState = States.OneVsOne;

    /// <summary>The kind that the player has chosen last, by state.</summary>
    private readonly Dictionary<string, OnlineMode> chosen = [];

    private OnlineMode[] Choices => OnlineMode.In(mShowingForState);

    private OnlineMode Choice => chosen.GetValueOrDefault(mShowingForState) ?? Choices[0];

    /// <param name="state">The application's state that will play the match.</param>
    public static void ShowStageSelection(string state) =>
        GuiManager.Open<UiStageSelection>(Template, screen => screen.mShowingForState = state, name: "StageSelection");

    /// <summary>The way from the main menu.</summary>
    public static void Enter(string state)
    {
        RememberRanks();
        isFirstLook = true;
        pShowInterstitials = false;
        ShowStageSelection(state);
    }

    /// <summary>Ends whatever is being played and shows the arenas again.</summary>
    public static void Leave()
    {
        if (BasicsTutorialFlowManager.IsLeading && !BasicsTutorialFlowManager.IsFirstBagDue)
        {
            GoToMenu();
            return;
        }
        var state = GraskFSM.pInstance.current.name;
        GraskFSM.pInstance.ChangeState(state);
        MenuMusic.Play();
        if (state == States.ChallengeFriends) GoToFriends();
        else ShowStageSelection(state);
    }

    public static void HideStageSelection()
    {
        if (HasInstance()) Instance.Hide(true);
    }

    /// <summary>Plays a duel in the first arena, without asking.</summary>
    public static void ChooseFirst()
    {
        var duel = OnlineMode.In(States.OneVsOne)[0];
        KOTournamentManager.CurrentGameType = duel.Game;
        ResourceManager.Load<ZVMatchArenaSettings>(duel.Arenas, static list =>
        {
            if (list is not { _Arena: [var first, ..] })
            {
                GoToMenu();
                return;
            }
            TriggerOnStageSelectionEvent(first);
            GuiManager.CoverWayToMenu(false);
        });
    }

    public static void TriggerOnStageSelectionEvent(Arena arena)
    {
        KOTournamentManager.CurrentTier = arena._Id;
        OnStageSelection?.Invoke(arena);
    }

    /// <summary>One of the two kinds of match has been pressed.</summary>
    public void OnUpdatingToggle()
    {
        var choice = Choices[_RightSelection._Toggle.Value ? 1 : 0];
        if (choice == Choice) return;
        chosen[mShowingForState] = choice;
        SetToggleClickedStatus(choice.Game);
        ShowChoice();
    }

    public void OnBack()
    {
        if (!isShown) return;
        Hide(true);
        if (mShowingForState == States.ChallengeFriends) GoToFriends();
        else GraskFSM.pInstance.ChangeState(GraskFSM.pInstance.WayBack);
    }

    protected override void OnShown()
    {
        base.OnShown();
        if (UiTopBar.HasInstance()) UiTopBar.Instance.Show(true);
        if (UiCommonBackground.HasInstance()) UiCommonBackground.Instance.Show(true);
        ShowToggles();
        ShowFriend();
        ShowChoice();
    }

    protected override void OnHidden()
    {
        base.OnHidden();
        if (!isShown) return;
        if (UiTopBar.HasInstance()) UiTopBar.Instance.Hide(true);
        HideToolTip();
        EndBagProgress();
    }

    /// <summary>The player has chosen another language over this screen, and keeps his arena.</summary>
    private void ShowTexts()
    {
        if (!isShown) return;
        ShowToggles();
        ShowFriend();
        if (lists.TryGetValue(Choice.Arenas, out var known)) Describe(known._Arena);
    }

    private static void GoToMenu() => GraskFSM.pInstance.ChangeState(States.MainMenu);

    private static partial void GoToFriends();

    /// <summary>What is won is measured by them.</summary>
    private static partial void RememberRanks();

    private partial void ShowFriend();

    private void ShowToggles()
    {
        var hasTwo = Choices.Length == 2;
        _Toggles.SetActive(hasTwo);
        if (!hasTwo) return;
        _LeftSelection.Show(Choices[0], Choice == Choices[0]);
        _RightSelection.Show(Choices[1], Choice == Choices[1]);
        ShowUnlocks();
    }

    private void ShowChoice()
    {
        KOTournamentManager.CurrentGameType = Choice.Game;
        LoadArenas();
    }
}
