using System.Collections;

namespace Ostrelle.Desktop;

/// <summary>
/// Gifts between many friends: "gifts-cash" and "gifts-energy" show those that have come, "gifts-few" a single one, "gifts-none" that nothing has come, "gifts-alone" the invitation for who has no account, "gifts-send" whom to give something,
/// "gifts-invite" who doesn't play yet, and "gifts-reward" the same with its reward, and two friends picked.
/// </summary>
internal sealed class GiftScene : ScreenShow
{
    private const int Friends = 1000;

    private static readonly string[] names = ["Mia", "Jonas", "Aylin", "Maximilian", "Bartholomäus Kowalczyk", "Zoë", "Theo", "Lina", "Oskar"];

    private string Kind => Part == "energy" ? GiftsData.Energy : GiftsData.Cash;

    protected override IEnumerator Open()
    {
        if (Part != "alone") Preferences.Set("SocialAccount", "Ann");
        yield return ScreenStage.Load(Answer);
        PlayerIOManager.UserData.SoftCurrency = 8400;
        EnergyManager.GetInstance().SetToFullEnergy();
        EnergyManager.GetInstance().LostEnergy(5);
        for (var i = 0; i < (Part == "alone" ? 0 : Friends); i++)
        {
            var (id, friend) = (i.ToString(), names[i % names.Length]);
            FriendManager.AddFriend(new ZVPlayerInfo { _UUID = friend + id, _BuddyCode = "code" + id, _Name = $"{friend} {i}", _IsGuest = false });
            FacebookManager.mInvitableFriends.Add(new User { ID = id, FirstName = friend, LastName = id });
        }
        yield return AddFootballers();
        AddBackground(isEvening: true);
        AddTopBar(States.MainMenu);
        GiftsPanel.ShowUI(Kind);
        yield return Wait.Until(static () => GiftsPanel.HasInstance() && GiftsPanel.Instance.isShown);
        Turn();
        if (Part != "reward") yield break;
        yield return Wait.Until(static () => Scenes.FindFirst<InviteFriends>() is { isShown: true });
        foreach (var friend in Scenes.FindFirst<InviteFriends>()!.Object.GetAllInChildren<PickCell>().Take(2)) friend._CheckBox.Object.Send("OnClick");
    }

    private void Turn()
    {
        var panel = GiftsPanel.Instance;
        if (Part == "send") panel.OnRequestGift();
        else if (Part is "invite" or "alone") panel._InviteTab.Value = true;
        else if (Part == "reward") panel.OnSelectInviteFriends();
    }

    private string Answer(string question) => question == "getGiftRequests" ? Json.Write(names.Take(Part switch { "few" => 1, "none" => 0, _ => names.Length }).Select(MakeGift).ToList()) : "true";

    private GiftsData MakeGift(string friend) =>
        new() { SenderUUID = friend, SenderName = friend, Data = Kind, ID = friend, RequestType = GiftsData.GiftRequestType.Sent };
}
