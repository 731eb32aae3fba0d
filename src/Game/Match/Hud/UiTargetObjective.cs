/*
 * Takes a round's targets in SetObjectives and redraws them in UpdateUI, which also starts the
 * score's count-up and moves the bar of the balls. Match changes, collected items and finished
 * shots trigger the redraws; the match is listened to only while the panel is shown. One index
 * joins a target with its slot, its filler and its entries in hasPopped and shownLeft, which keep
 * a redraw without news from playing a clip again.
 */
using System.Globalization;

namespace Ostrelle.Game;

/// <summary>Shows during a round what is left of its targets, the level's score, and how far the level's three balls are.</summary>
public sealed partial class UiTargetObjective : GuiPanel
{
    private const string CollectAnim = "Collect";
    private const string PopAnim = "pop";
    private const string StarsAnim = "Stars";

    /// <summary>Seconds until the change of a retake can be read.</summary>
    private const float RetakeDelay = 0.2f;

    [Optional] public ScenarioLogic _ScenarioLogic;
    public Objectives _TableObjectives = new();
    public SpriteWidget _ObjectiveFiller1;
    public SpriteWidget _ObjectiveFiller2;
    public SpriteWidget _ObjectiveFiller3;
    public Grid _GridObjective;

    /// <summary>Comes with rounds that ask for nothing but a score.</summary>
    public TargetScorePanel _TargetScore;

    /// <summary>The width of a target's cell on screens of three to four.</summary>
    public int _CellWidth;

    public ZVWidget _RoundWiget;
    public Label _TitlePanel;
    public string _TitleText = "target";
    public TargetIcons _Icons = new();

    private List<RoundTarget> targets = [];
    /// <summary>
    /// Set when a target's pop has played and cleared only by SetObjectives, so a target that is
    /// lost in a retake and reached again doesn't pop twice in a round.
    /// </summary>
    private readonly bool[] hasPopped = new bool[RoundTarget.Most];
    private readonly int[] shownLeft = new int[RoundTarget.Most];
    private MatchStateData watchedMatch;

    private SpriteWidget[] Fillers => field ??= [_ObjectiveFiller1, _ObjectiveFiller2, _ObjectiveFiller3];

    public void SetObjectives(RoundData inRound)
    {
        Object.SetActive(true);
        _PowerShot.Object.SetActive(false);
        _RoundWiget.Object.SetActive(QuestManager.Instance.IsRoundBasedLevel());
        _RoundWiget.SetText((StageManager.pCurrentRound + 1).ToString(CultureInfo.InvariantCulture));
        // Cut to the size of the arrays, because the loops over targets index them without a
        // check.
        targets = [.. inRound.Targets.Take(RoundTarget.Most)];
        for (var i = 0; i < RoundTarget.Most; i++)
        {
            (hasPopped[i], shownLeft[i]) = (false, int.MinValue);
            var slot = _TableObjectives._Objectives[i];
            slot.Object.SetActive(i < targets.Count);
            if (i < targets.Count) slot.SetSprite(targets[i].GetIcon(_Icons));
        }
        _GridObjective.Reposition();
        // Off and on again, so that OnSwitchedOn reads the new score target even if the panel was
        // already active. This comes before UpdateUI, which then replaces the full target with the
        // points left.
        _TargetScore.Object.SetActive(false);
        _TargetScore.Object.SetActive(QuestManager.Instance.GetHighScore() > 0);
        UpdateUI(true);
    }

    public void UpdateUI(bool playAnims)
    {
        if (!QuestManager.Instance) return;
        // CountUp goes before UpdateBalls, as the bar's share is worked out from the mCurrentScore
        // that it sets.
        CountUp(QuestManager.Instance.GetTotalScenarioScore());
        UpdateObjectives(playAnims);
        UpdateBalls();
    }

    /// <summary>The objectives have counted them already.</summary>
    public void OnStarCollected(int inCount)
    {
        // A star target that these stars have completed is passed over here; it has its pop
        // instead.
        if (inCount > 0) PlayCollect(static target => target is StarTarget { IsReached: false });
    }

    /// <summary>A clip named after the stars ends where they are counted.</summary>
    public override void OnAnimDone(Anim3D anim, string clipName)
    {
        base.OnAnimDone(anim, clipName);
        if (clipName == StarsAnim) PlayCollect(static target => target is StarTarget);
    }

    protected override void OnBegin()
    {
        if (_ScenarioLogic) _ScenarioLogic.OnScenarioComplete.Add(HandleOnScenarioComplete);
        // A _CellWidth of 0 keeps the grid's own width.
        if (MobileUtilities.IsScreen3_4() && _CellWidth > 0) _GridObjective.Cell = _GridObjective.Cell with { X = _CellWidth };
        _GridObjective.Reposition();
        UpdateUI(true);
    }

    protected override void OnSwitchedOn()
    {
        _TitlePanel.Text = Localization.Get(_TitleText);
        if (QuestManager.Instance) QuestManager.Instance.OnItemCollect.AddOnce(HandleOnItemCollect);
        _GridObjective.Reposition();
        if (QuestManager.Instance) UpdateObjectives(playAnims: false);
    }

    protected override void OnShown()
    {
        base.OnShown();
        Watch(StageManager.matchStateData);
    }

    protected override void OnHidden()
    {
        base.OnHidden();
        Watch(null);
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        ShowScore();
    }

    private void UpdateObjectives(bool playAnims)
    {
        for (var i = 0; i < targets.Count; i++)
        {
            var (target, left, slot, filler) = (targets[i], targets[i].Left, _TableObjectives._Objectives[i], Fillers[i]);
            // Starts from the present fill, so a redraw in mid-tween goes on from where the bar
            // stands.
            filler.Get<ZVFillAmountTweener>().PlayTween(filler.FillAmount, target.Share, inDuration: -1);
            filler.Color = target.Color;
            slot._Label.Object.SetActive(!target.IsReached);
            _TableObjectives._ObjectiveComplete[i].Object.SetActive(target.IsReached);
            // From int.MinValue to 3 only the text is written; from 3 to 2 Collect plays as well,
            // even with playAnims false; from 2 back to 3 it doesn't.
            if (shownLeft[i] != left)
            {
                slot._Label.Text = left.ToString(CultureInfo.InvariantCulture);
                if (target is ScoreTarget) _TargetScore.ShowLeft(left);
                else if (shownLeft[i] > 0 && left < shownLeft[i]) Play(slot, CollectAnim);
            }
            shownLeft[i] = left;
            // Without playAnims hasPopped stays false, so the pop is kept for the next redraw that
            // allows it.
            if (!target.IsReached || !playAnims || hasPopped[i]) continue;
            hasPopped[i] = true;
            Play(slot, PopAnim);
        }
    }

    private void PlayCollect(Predicate<RoundTarget> match)
    {
        for (var i = 0; i < targets.Count; i++)
            if (match(targets[i])) Play(_TableObjectives._Objectives[i], CollectAnim);
    }

    private static void Play(ZVWidget slot, string clip)
    {
        if (slot._Sprite.Object.Active) slot._Sprite.Get<Anim3D>().Play(clip);
    }

    /// <summary>
    /// Leaves the old match before joining the new one, so showing the panel twice still gives one
    /// subscription. Null just leaves.
    /// </summary>
    private void Watch(MatchStateData match)
    {
        watchedMatch?.OnChange.Remove(HandleOnChange);
        watchedMatch = match;
        watchedMatch?.OnChange.Add(HandleOnChange);
    }

    private void HandleOnChange(MatchChangeType change)
    {
        // The lambda reads the targets when the delay is over, not at the moment of the change.
        if (change == MatchChangeType.Mulligan) Delay(() => UpdateUI(false), RetakeDelay);
        if (change == MatchChangeType.Goal) UpdateUI(true);
    }

    private void HandleOnItemCollect(CollectibleType type) => UpdateObjectives(playAnims: false);

    private void HandleOnScenarioComplete(ScenarioLogic shot, bool isClimax, bool isGoal)
    {
        if (isClimax) EndPowerShot();
        UpdateUI(false);
    }
}
