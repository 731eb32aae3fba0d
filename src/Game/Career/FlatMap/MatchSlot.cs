/*
 * InitWithData binds the button to a level of the whole career, replays its entrance and draws it.
 * Lock and results are looked up when asked for, not stored, but the picture changes only in
 * UpdateUI. A press is reported for locked levels as well, and the listener decides.
 */
using System.Globalization;

namespace Ostrelle.Game;

/// <summary>A level's button: its number, its kind and the balls that it has brought; the best of them colours it.</summary>
public sealed class MatchSlot : BaseBehaviour
{
    /// <summary>Raised with whether the level can be played, and which it is.</summary>
    public readonly Signal<bool, int> OnMatchSlotPressed = new();

    public SceneObject ballsParent;
    public List<OnBalls> _OnBalls = [];
    public string _TimerEnabledSpriteName = "";
    public string _ShootEnabledSpriteName = "";
    public SpriteWidget _IconSprite;
    public SpriteWidget _IconBulb;
    public Color _DisabledColor;
    public Color _EnabledColor;
    public Color _BronzeColor;
    public Color _SilverColor;
    public Color _GoldenColor;
    public Label matchNumber;
    public Tween introAnim;

    /// <summary>
    /// Counts from 0 over the whole career; the label shows one more.
    /// </summary>
    private int m_index;
    private Stage mStage;

    /// <summary>
    /// Both the city's gate and the player's progress must allow it: with NextLevel at 7, level 7
    /// is open and 8 is locked even behind an open gate. UnlockAllMatches overrules both.
    /// </summary>
    public bool Locked => !StageManager.Instance.UnlockAllMatches && (!CareerStage.HasOpenGate(mStage) || m_index > CareerMap.NextLevel);

    public MatchInfo Info => StageManager.GetMatchInfo(m_index);

    public void InitWithData(int index)
    {
        (m_index, mStage) = (index, (Stage)StageManager.Instance.GetStageByIndex(index));
        matchNumber.Text = (index + 1).ToString(CultureInfo.InvariantCulture);
        introAnim.ResetToBeginning();
        introAnim.Play();
        UpdateUI();
    }

    public void Press() => OnMatchSlotPressed.Raise(!Locked, m_index);

    private void UpdateUI()
    {
        ballsParent.SetActive(!Locked);
        _IconBulb.Color = Locked ? _DisabledColor : _EnabledColor;
        // Chosen by the type of the first round, and before the lock check, so locked buttons show
        // their kind too.
        _IconSprite.SpriteName = StageManager.GetMatches(Stage.Career)[m_index]._QuestData._RoundData[0].Type == Quest_Type.TIMER ? _TimerEnabledSpriteName : _ShootEnabledSpriteName;
        if (Locked) return;
        for (var i = 0; i < _OnBalls.Count; i++)
        {
            // The level needs at least as many matchBalls as there are sprites here.
            var (ball, isEarned) = (_OnBalls[i], Info.matchBalls[i]);
            ball._Sprite.SpriteName = isEarned ? ball._OnSpriteName : ball._OffSpriteName;
            ball._Sprite.Color = isEarned ? ball._OnBkgColor : ball._OffBkgColor;
            // The last earned ball wins: earned, earned, missed gives silver. With none earned the
            // enabled colour stays.
            if (isEarned) _IconBulb.Color = i switch { 0 => _BronzeColor, 1 => _SilverColor, _ => _GoldenColor };
        }
    }
}
