namespace Ostrelle.Game;

/// <summary>
/// Announces that a round begins, that its targets are reached, and the next round or the bonus shot. Its clips lead from
/// one text to the next; the last one hides it.
/// </summary>
public sealed class BonusPopUp : GenericGuiPanel
{
    private const string ShowAnim = "Show";
    private const string ShowRoundBeginsAnim = "ShowRoundBegins";

    /// <summary>Seconds until its last clip has ended.</summary>
    private const float Length = 2.8f;

    /// <summary>The popup that tells of a new round has gone.</summary>
    public readonly Signal OnRoundBeginsShown = new();

    public Label _ObjectiveCompleted;
    public Label _NextObjectives;
    [Clips(ShowRoundBeginsAnim)] public Anim3D _ObjectiveCompletedAnim;
    [Clips(ShowAnim)] public Anim3D _ContainerAnim;
    public Anim3D _SecondTextAnim;

    public string _LevelCompletedText = "goalsCompleted";
    public string _RoundCompletedText = "round_completed";
    public string _RoundsCompletedText = "rounds_completed";
    public string _BonusShotText = "bonusShot";
    public string _NextRoundText = "round_starts";

    private bool mShowOnlyRoundBegins;

    private static bool CanStartNextRound => QuestManager.Instance && QuestManager.Instance.CanStartNextRound();

    public void ShowRoundBegins()
    {
        mShowOnlyRoundBegins = true;
        Say(_ObjectiveCompleted, _NextRoundText, StageManager.pCurrentRound + 1);
        Show(true);
    }

    public override void Show(bool animate)
    {
        Announcer.Speak(Announcer.Rank.Round, Length, onLeave: null);
        if (!mShowOnlyRoundBegins) TellWhatIsDone();
        base.Show(animate);
        _ContainerAnim.Play(ShowAnim);
    }

    public override void Hide(bool animate)
    {
        base.Hide(animate);
        if (!mShowOnlyRoundBegins) return;
        mShowOnlyRoundBegins = false;
        OnRoundBeginsShown.Raise();
    }

    /// <summary>Called by the container's clip at its end.</summary>
    public void OnContainerInAnimComplete() =>
        _ObjectiveCompletedAnim.Play(mShowOnlyRoundBegins ? ShowRoundBeginsAnim : _ObjectiveCompletedAnim._DefaultAnim);

    /// <summary>Called by the second text's clip as it starts: only the bonus shot is worth a sound.</summary>
    public void OnBonusShot()
    {
        var clip = _SecondTextAnim._Anims.Find(anim => anim.IsNamed(_SecondTextAnim._DefaultAnim));
        if (clip is not null) clip._Volume = _NextObjectives.Text == Localization.Get(_BonusShotText) ? 1 : 0;
    }

    private void TellWhatIsDone()
    {
        if (CanStartNextRound)
        {
            Say(_ObjectiveCompleted, _RoundCompletedText, StageManager.pCurrentRound + 1);
            Say(_NextObjectives, _NextRoundText, StageManager.pCurrentRound + 2);
            return;
        }
        var hasRounds = QuestManager.Instance && QuestManager.Instance.IsRoundBasedLevel();
        Say(_ObjectiveCompleted, hasRounds ? _RoundsCompletedText : _LevelCompletedText);
        Say(_NextObjectives, _BonusShotText);
    }

    private static void Say(Label label, string key, int round = 0)
    {
        if (Localization.Get(key) is { Length: > 0 } text) label.Text = string.Format(text, round);
    }
}
