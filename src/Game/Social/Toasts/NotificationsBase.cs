namespace Ostrelle.Game;

/// <summary>A toast: slides in, stays for a moment, slides out.</summary>
public abstract class NotificationsBase : BaseBehaviour
{
    private const string In = "In";
    private const string Out = "Out";

    /// <summary>How long it stays, once it has slid in.</summary>
    public float _HoldTime = 2;

    /// <summary>Its end tells <see cref="OnClipEnded"/>.</summary>
    [Clips(In, Out)] public Anim3D _TweenAnimator;

    protected Notification _Notification { get; private set; }

    /// <summary>It has been answered, or nobody waits for an answer any more. A double click has a second half.</summary>
    protected bool IsClosing { get; private set; }

    /// <summary>What is left of its stay; none while it moves.</summary>
    protected float? TimeLeft { get; set; }

    public void Init(Notification news)
    {
        _Notification = news;
        Fill();
    }

    public void OpenNotification() => _TweenAnimator.Play(In);

    public void CloseNotification()
    {
        if (IsClosing) return;
        IsClosing = true;
        TimeLeft = null;
        _TweenAnimator.Play(Out);
    }

    public void OnClipEnded(Anim3D animation, string clip)
    {
        if (clip == In && !IsClosing) TimeLeft = _HoldTime;
        if (clip != Out) return;
        Object.Destroy();
        ZVNotificationManager.Instance.OnNotificationDone();
    }

    protected abstract void Fill();

    protected override void OnFrame()
    {
        if (TimeLeft is { } left && (TimeLeft = left - Clock.Delta) <= 0) CloseNotification();
    }

    /// <summary>The player goes where the news are.</summary>
    protected void Follow(string state, Action arrive)
    {
        CloseNotification();
        Departure.To(state, arrive);
    }
}
