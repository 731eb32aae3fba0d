/*
 * Runs one of two timers in a panel: the count before a shot, or the notice that time is up.
 * ShowCountDown and ShowTimesUp each set their own timer and zero the other, then show the panel;
 * OnFrame runs down the one above zero. At its end the panel hides and the matching done signal is
 * raised. Cancel, tied to the pause menu's signals, zeroes both and raises neither.
 */
namespace Ostrelle.Game;

/// <summary>Counts three, two, one before a shot, and says when the time is up. Both run on game time, so a pause holds them.</summary>
public sealed class CountDown : GuiPanel
{
    private const float Length = 3;
    private const float TimesUpLength = 1;

    /// <summary>What is left of the last second when it counts as over.</summary>
    private const float Rest = 0.07f;

    public readonly Signal OnCountDownStart = new();
    public readonly Signal OnCountDownDone = new();
    public readonly Signal OnTimesUpDone = new();

    /// <summary>Pictures of the numbers; without one the number is written.</summary>
    public string _OneSpriteName = "";
    public string _TwoSpriteName = "";
    public string _ThreeSpriteName = "";

    public SceneObject _TimesUp;
    public ZVWidget _Sprite;
    public Anim3D _Anim;

    private float mCountDown;
    private float mTimesUp;
    /// <summary>
    /// Compared in each frame of the count, so sound and clip start only when the picture changes.
    /// </summary>
    private string mLastSpriteName = "0";

    public bool IsCountingDown() => mCountDown > 0;

    public void ShowCountDown()
    {
        OnCountDownStart.Raise();
        (mCountDown, mTimesUp) = (Length, 0);
        Show(true);
        _Sprite.Object.SetActive(true);
        _Anim.PlayDefaultAnim();
        AudioController.PlayVO("VO_Get_Set_Go_1");
    }

    public void ShowTimesUp()
    {
        // Nobody is to read "Keep it going!" below it.
        Announcer.Speak(Announcer.Rank.Round, TimesUpLength, onLeave: null);
        (mCountDown, mTimesUp) = (0, TimesUpLength);
        Show(true);
        _Sprite.Object.SetActive(false);
        AudioController.PlaySFX(Sounds.TimesUp);
    }

    protected override void OnBegin()
    {
        _TimesUp.SetActive(false);
        PauseMenu.OnGivingUp.Add(Cancel);
        PauseMenu.OnRestarting.Add(Cancel);
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (mCountDown > 0) Count();
        else if (mTimesUp > 0)
        {
            mTimesUp -= Clock.Delta;
            _TimesUp.SetActive(true);
            if (mTimesUp >= 0) return;
            // Hidden before the signal, so a listener can show the panel again without its being
            // hidden afterwards.
            Hide(true);
            OnTimesUpDone.Raise();
        }
    }

    private void Count()
    {
        mCountDown -= Clock.Delta;
        // The count ends about 2.93 seconds after it began, with 0.07 left.
        if (mCountDown > Rest)
        {
            // With 2.4 seconds left it shows 3, with 1.4 it shows 2, with 0.4 it shows 1.
            var (picture, number) = mCountDown >= 2 ? (_ThreeSpriteName, "3") : mCountDown >= 1 ? (_TwoSpriteName, "2") : (_OneSpriteName, "1");
            ShowNumber(picture, number);
        }
        else
        {
            // Zeroed first, so that listeners find IsCountingDown false.
            mCountDown = 0;
            OnCountDownDone.Raise();
            _Sprite.Object.SetActive(false);
            Hide(true);
        }
        // Its own timer leaves it switched on at the end, and it would stand over the next count.
        _TimesUp.SetActive(false);
    }

    private void ShowNumber(string picture, string number)
    {
        var isWritten = picture.Length == 0;
        _Sprite.SetText(number, visible: isWritten);
        _Sprite.SetSprite(picture, visible: !isWritten);
        if (picture == mLastSpriteName) return;
        mLastSpriteName = picture;
        AudioController.PlaySFX(Sounds.CountDown);
        _Anim.PlayDefaultAnim();
    }

    private void Cancel()
    {
        (mCountDown, mTimesUp) = (0, 0);
        Hide(true);
    }
}
