namespace Ostrelle.Game;

/// <summary>Says something in passing, in a line that goes by itself.</summary>
public sealed class NotificationPanel : GuiPanel
{
    private const float DefaultHoldTime = 2;

    /// <summary>A long line stays until it has been read.</summary>
    private const float SecondsPerCharacter = 0.055f;

    /// <summary>While a scene loads, nobody can read.</summary>
    private const float LongestStep = 0.33f;

    private static NotificationPanel mInstance;

    public Label _TextLabel;

    private float mElapsedTime;
    private float mTime = DefaultHoldTime;
    private bool mHiding;

    /// <summary>One that has never been shown is asleep and hasn't registered yet.</summary>
    public static NotificationPanel pInstance =>
        mInstance ? mInstance : mInstance = Scenes.FindAll<NotificationPanel>(includeInactive: true).Find(static panel => panel);

    internal override bool StaysOverTakeover => true;

    /// <summary>A line on display gives way to the new one, which has its whole time.</summary>
    public static void ShowUI(string text)
    {
        if (!pInstance) return;
        (mInstance.mHiding, mInstance.mElapsedTime) = (false, 0);
        mInstance._TextLabel.Text = text;
        mInstance.Show(true);
    }

    public static void HideUI()
    {
        if (!pInstance) return;
        mInstance.mHiding = true;
        mInstance.Hide(true);
    }

    protected override void OnBegin()
    {
        base.OnBegin();
        mInstance = this;
        mTime = GameDataConfig.GetFloat("NotificationHoldTime", DefaultHoldTime);
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        // In the shop over a match the game's time stands still.
        mElapsedTime += Math.Min(Clock.RealDelta, LongestStep);
        if (!mHiding && mElapsedTime >= Math.Max(mTime, SecondsPerCharacter * _TextLabel.Text.Length)) HideUI();
    }
}
