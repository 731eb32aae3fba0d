/*
 * Shows the state of one PracticeRound and keeps the best score in the preferences. Follow ties it
 * to the round; from then on OnNext clears the display for a new shot, OnOver shows the result,
 * and refused flicks change the advice. OnFrame decides anew each frame whether the hint is
 * visible, from the time since the last touch and from what the shot allows.
 */
namespace Ostrelle.Game;

/// <summary>What the player of a session sees over the pitch: score, streak, how the shot ended, and at first how to flick.</summary>
public sealed class PracticeHud : ZVUI
{
    private const string Best = "PracticeBest";

    /// <summary>Who tries by himself isn't disturbed for so many seconds.</summary>
    private const float HintDelay = 1;

    public Label _Score;
    public Label _Best;
    public Label _Streak;
    public SceneObject _StreakPill;
    public Label _Level;

    /// <summary>Pops up at a shot's end.</summary>
    public SceneObject _Shout;
    public Label _End;
    public Label _Points;
    public SceneObject _Stars;
    public FlickHint _Hint;

    /// <summary>How to flick, or why the last flick was refused.</summary>
    public Label _Advice;
    public SceneObject _Keys;
    public Label _Help;

    private PracticeRound round;
    private Tween[] shoutTweens;
    private int best;
    /// <summary>
    /// It starts at the full delay, so the first hint needn't wait a second.
    /// </summary>
    private float sinceTouch = HintDelay;
    private bool wasRefused;

    public void Follow(PracticeRound inRound)
    {
        round = inRound;
        round.OnNext.Add(HandleOnNext);
        round.OnOver.Add(HandleOnOver);
        round.shot.Get<FlickAdvice>().OnRefused.Add(this, Refuse);
        // Read before ShowScore, which would otherwise take any score above 0 for a new best and
        // overwrite the stored one.
        best = Preferences.GetInt(Best);
        // The shout may be hidden at this point, so inactive children are searched too.
        shoutTweens = [.. _Shout.GetAllInChildren<Tween>(includeInactive: true)];
        ShowScore();
    }

    public void Leave() => ResourceManager.LoadLevel("Main");

    public void Repeat() => round.Repeat();

    public void ToggleHelp(string text)
    {
        _Help.Text = text;
        _Keys.SetActive(!_Keys.Active);
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        sinceTouch = Input.IsDown ? 0 : sinceTouch + Clock.Delta;
        if (!round) return;
        // Besides an open shot and an untouched screen it takes a refused flick or a round without
        // goals: who has scored sees the hint again only after a refusal.
        _Hint.Object.SetActive(round.shot.IsOpen && !GesturePanel.isBlockingInput && sinceTouch > HintDelay && (wasRefused || round.Goals == 0));
    }

    private void Refuse(string reason)
    {
        if (!round.shot.IsOpen) return;
        wasRefused = true;
        // Skips the wait, so the reason appears as soon as the finger is up.
        sinceTouch = HintDelay;
        _Advice.Key = reason;
    }

    private void HandleOnNext(PracticeRound inRound)
    {
        wasRefused = false;
        _Advice.Key = "practice_hint";
        _Shout.SetActive(false);
        _Level.Text = string.Format(Localization.Get("practice_level"), round.difficulty, round.shot.data.PlayerDistance);
    }

    private void HandleOnOver(PracticeRound inRound)
    {
        ShowScore();
        var stars = round.shot.Stars;
        // Three stars have a text of their own. For the rest the key is made from the name of
        // Goal.End in lower case, so a new value there needs a matching text.
        _End.Key = stars == 3 ? "practice_top_corner" : "practice_" + Goal.End.ToString().ToLowerInvariant();
        _End.Color = Color.Parse(stars > 0 ? "#FFC533" : "#FFFFFF");
        _Points.Text = stars > 0 ? $"+{round.Points}" : "";
        // With two stars the first two children light up and the others go dark.
        for (var i = 0; i < _Stars.Children.Count; i++) _Stars.Children[i].SetActive(i < stars);
        _Shout.SetActive(true);
        GuiManager.PlayTweenArray(shoutTweens);
    }

    private void ShowScore()
    {
        // Sets the field and the preference in one step; an equal score writes nothing.
        if (round.Score > best) Preferences.Set(Best, best = round.Score);
        _Score.Text = Localization.Number(round.Score);
        _Best.Text = best > 0 ? string.Format(Localization.Get("practice_best"), Localization.Number(best)) : "";
        _Streak.Text = $"x{round.Streak}";
        _StreakPill.SetActive(round.Streak > 1);
    }
}
