namespace Ostrelle.Game;

/// <summary>
/// Has the player say which of two profiles is his: the one on this device, or the one that the service would have him go on with.
/// Closing the screen leaves the question open.
/// </summary>
public sealed class ProfileChoice : GuiPanel
{
    private Action onOver;

    public Summary _Here = new();
    public Summary _Online = new();

    /// <param name="onOver">Called when he has chosen, and when he has not.</param>
    public static void Ask(Action onOver) => GuiManager.Open<ProfileChoice>(
        "common.gpak/ProfileChoice", screen => screen.Fill(onOver), GuiManager.Instance._OverlayPanels.Object, onFailed: () => Leave(onOver));

    public void ChooseHere() => Choose(UserData.pInstance);

    public void ChooseOnline() => Choose(UserData.InDoubt);

    public void Close()
    {
        Hide(true);
        Leave(onOver);
    }

    private static void Leave(Action onOver)
    {
        UserData.LeaveInDoubt();
        onOver();
    }

    private void Fill(Action onOver)
    {
        this.onOver = onOver;
        _Here.Show(UserData.pInstance);
        _Online.Show(UserData.InDoubt);
    }

    private void Choose(UserData his)
    {
        Hide(true);
        UserData.Choose(his);
        onOver();
    }

    /// <summary>By what a player knows his profile.</summary>
    public sealed class Summary
    {
        public Label _Levels;
        public Label _Goals;
        public Label _Cash;
        public Label _Played;

        public void Show(UserData profile)
        {
            _Levels.Text = Localization.Number(profile.WonLevels);
            _Goals.Text = Localization.Number(profile.TotalGoals);
            _Cash.Text = Localization.Number(profile.SoftCurrency);
            _Played.Text = UiFriendItem.DescribeLastSeen(ServerTime.pCurrentTime - profile.LastPlayed, "last_played");
        }
    }
}
