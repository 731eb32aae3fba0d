using System.Globalization;

namespace Ostrelle.Game;

/// <summary>Tells before the first shot what the round asks for. It closes by itself or at any press, and then the player may flick.</summary>
public sealed partial class UiObjectivePanel : GuiPanel
{
    public static readonly Signal OnObjectiveUIClosed = new();

    [Optional] public ScenarioLogic _ScenarioLogic;

    /// <summary>Seconds until the panel closes by itself.</summary>
    public float _LifeTime = 3;

    /// <summary>One row for each target. Its parent shows and hides with it.</summary>
    public Label _Objective_1_Label;
    public Label _Objective_2_Label;
    public Label _Objective_3_Label;
    public SpriteWidget _Objective_1_Sprite;
    public SpriteWidget _Objective_2_Sprite;
    public SpriteWidget _Objective_3_Sprite;

    public TargetIcons _Icons = new();
    public ZVWidget _RoundWidget;

    /// <summary>Explains the targets to who is new in the career.</summary>
    public ZVWidget _InfoWidget;

    /// <summary>He is until he has won so many levels.</summary>
    public int _InfoUptoLevel = 6;

    private bool mIsShowing;
    private float mLifeTime;

    private Label[] Labels => [_Objective_1_Label, _Objective_2_Label, _Objective_3_Label];

    private SpriteWidget[] Sprites => [_Objective_1_Sprite, _Objective_2_Sprite, _Objective_3_Sprite];

    public static void SetEnabled(Component part, bool status) => part.Object.Parent.SetActive(status);

    /// <summary>The player has read enough.</summary>
    public void Close()
    {
        if (!mIsShowing) return;
        Hide(true);
        RemoveExclusive(this);
    }

    protected override void OnShown()
    {
        if (_ScenarioLogic) _ScenarioLogic.AcceptingSwipes = false;
        base.OnShown();
        if (StageManager.pCurrentRound == 0) CountAttempt();
        var quests = QuestManager.Instance;
        _RoundWidget.Object.SetActive(quests && quests.IsRoundBasedLevel());
        _RoundWidget.SetText((StageManager.pCurrentRound + 1).ToString(CultureInfo.InvariantCulture));
        if (QuestManager.CurrentRound is { } round)
        {
            (mLifeTime, mIsShowing) = (_LifeTime, true);
            Tell(round);
        }
        SetEnabled(_InfoWidget, _InfoWidget.Object.ActiveSelf);
        if (GetInChildren<Arrangement>() is { } rows) rows.Reposition();
    }

    protected override void OnHidden()
    {
        base.OnHidden();
        mLifeTime = 0;
        var wasShowing = mIsShowing;
        mIsShowing = false;
        if (wasShowing) OnObjectiveUIClosed.Raise();
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if ((mLifeTime > 0 && (mLifeTime -= Clock.Delta) <= 0) || (isInteractive && (Input.WentDown || Input.WasAnyPressed))) Close();
    }

    private void Tell(RoundData round)
    {
        var targets = round.Targets;
        for (var i = 0; i < RoundTarget.Most; i++)
        {
            SetEnabled(Labels[i], i < targets.Count);
            if (i >= targets.Count) continue;
            Labels[i].Text = targets[i].Asked.ToString(CultureInfo.InvariantCulture);
            Sprites[i].SpriteName = targets[i].GetIcon(_Icons);
        }
        _InfoWidget.SetText(RoundTarget.Explain(targets));
        _InfoWidget.Object.SetActive((StageManager.CurrentStageMatchInfo?.Length ?? 0) < _InfoUptoLevel);
    }
}
