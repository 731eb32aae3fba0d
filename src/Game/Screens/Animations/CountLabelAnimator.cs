namespace Ostrelle.Game;

/// <summary>Counts a number up or down on a label, with the sound of a tally.</summary>
public sealed class CountLabelAnimator : Component
{
    internal const string TallySound = "ScoreTally1";

    public sealed record CountLabelData(int targetCount, int startCount = 0, string stringFormat = "");

    /// <summary>That of the same object if none is given.</summary>
    [Optional] public Label countLabel;

    private Action _onAnimationFinished;
    private int _targetCount;
    private float _duration;
    private int _curCount;
    private int _startCount;
    private float _startTime;
    private bool _hasFinished = true;
    private string _format = "";

    public int pCurrentCount => _curCount;

    public bool pHasFinished => _hasFinished;

    public void StartCountAnimation(CountLabelData data, float duration, Action onFinished = null)
    {
        (_duration, _onAnimationFinished, _curCount) = (duration, onFinished, 0);
        (_targetCount, _startCount, _format) = (data.targetCount, data.startCount, data.stringFormat);
        (_startTime, _hasFinished) = (Clock.Time, false);
        // What was counted last must not be seen again.
        if (countLabel) Write(_startCount);
        // Numbers that run side by side would only be louder.
        if (!AudioController.IsPlayingSound(TallySound)) AudioController.PlaySFX(TallySound, loop: false, "SFX", volume: 1, pitch: 1, delay: 0);
    }

    /// <summary>Whoever left the screen too early to see the end of it needn't see it the next time.</summary>
    public void Forget() => _hasFinished = true;

    protected override void OnWake()
    {
        if (!countLabel) countLabel = Get<Label>();
    }

    protected override void OnPhysicsStep()
    {
        if (_hasFinished) return;
        var passed = Clock.Time - _startTime;
        _hasFinished = passed >= _duration;
        _curCount = _hasFinished ? _targetCount : (int)Maths.Lerp(_startCount, _targetCount, passed / _duration);
        Write(_curCount);
        if (!_hasFinished) return;
        AudioController.Stop(TallySound);
        _onAnimationFinished?.Invoke();
    }

    private void Write(int count) => countLabel.Text = count.ToString(_format, Localization.Culture).DimNoughts(countLabel.Color);
}
