using System.Globalization;

namespace Ostrelle.Game;

/// <summary>Counts the friends on the social network who give energy or ask for some, and looks again from time to time.</summary>
public sealed class GiftButton : BaseBehaviour
{
    /// <summary>The object around the number is its badge.</summary>
    public Label _Count;
    public SceneObject _Shine;

    private float secondsLeft;

    protected override void OnWake()
    {
        FacebookManager.OnReadRequests.Add(OnReadRequests);
        FacebookManager.OnDeleteFinishedRequest.Add(OnReadRequests);
    }

    protected override void OnSwitchedOn()
    {
        Show(0);
        ReadRequests();
    }

    protected override void OnFrame()
    {
        if ((secondsLeft -= Clock.Delta) <= 0) ReadRequests();
    }

    private void ReadRequests()
    {
        secondsLeft = GameDataConfig.GetInt("GiftsRefreshTime", 60);
        if (FacebookManager.pIsLoggedIn) FacebookManager.ReadRequest();
    }

    /// <summary>Of each friend one gift and one wish count.</summary>
    private void OnReadRequests(bool isRead) => Show(FacebookManager.mRequestList.DistinctBy(static request => (request.fromID, request.isAccepted)).Count());

    private void Show(int count)
    {
        _Count.Text = count.ToString(CultureInfo.InvariantCulture);
        _Count.Object.Parent.SetActive(count > 0);
        _Shine.SetActive(count > 0);
    }
}
