using System.Collections;

namespace Ostrelle.Desktop;

/// <summary>
/// Gifts between many friends: "gifts-cash" and "gifts-energy" show those that have come, "gifts-send" whom to give something,
/// "gifts-invite" who doesn't play yet, and "gifts-reward" the same with its reward.
/// </summary>
internal static class GiftScene
{
    private const int Friends = 1000;

    private static readonly string[] names = ["Mia", "Jonas", "Aylin", "Maximilian", "Zoë", "Theo", "Lina", "Oskar", "Bartholomäus Kowalczyk"];

    public static SceneObject Build(string name)
    {
        var scene = SceneObject.Template();
        var root = ScreenStage.AddRoot(scene, "#2C4F8F");
        new SceneObject("Net", scene).Add<ReachabilityVerifier>();
        new SceneObject("Monitor", scene).Add<ConnectivityMonitor>();
        new SceneObject("Opener", scene).Add<Opener>(opener => (opener.Root, opener.What) = (root, name.Split('-')[1]));
        return scene;
    }

    private sealed class Opener : Component
    {
        public SceneObject? Root;
        public string What = "";

        private string Kind => What == "energy" ? GiftsData.Energy : GiftsData.Cash;

        protected override void OnBegin() => StartRoutine(Open());

        private IEnumerator Open()
        {
            ReachabilityVerifier.ForcedStatus = ReachabilityStatus.NetVerified;
            Preferences.Set("SocialAccount", "Ann");
            yield return ScreenStage.Load(Answer);
            PlayerIOManager.UserData.SoftCurrency = 8400;
            EnergyManager.GetInstance().SetToFullEnergy();
            EnergyManager.GetInstance().LostEnergy(5);
            for (var i = 0; i < Friends; i++)
            {
                var (id, friend) = (i.ToString(), names[i % names.Length]);
                FriendManager.AddFriend(new ZVPlayerInfo { _UUID = "friend" + id, _BuddyCode = "code" + id, _Name = $"{friend} {i}", _IsGuest = false });
                FacebookManager.mInvitableFriends.Add(new User { ID = id, FirstName = friend, LastName = id });
            }
            ResourceManager.Load("mainmenu.gpak/TopBar", (inEvent, _, bar, _) =>
            {
                if (inEvent != ResourceEvent.COMPLETE) return;
                ((SceneObject)bar).Clone(Root);
                GiftsPanel.ShowUI(Kind);
                Delay(Turn, 1);
            });
        }

        private void Turn()
        {
            var panel = Scenes.FindFirst<GiftsPanel>()!;
            if (What == "send") panel.OnRequestGift();
            else if (What == "invite") panel._InviteTab.Value = true;
            else if (What == "reward") panel.OnSelectInviteFriends();
        }

        private TransferReply? Answer(TransferRequest request)
        {
            if (!Transfer.IsWeb(request.Address)) return null;
            var answer = request.Address.EndsWith("getGiftRequests", StringComparison.Ordinal) ? Json.Write(names.Select(MakeGift).ToList()) : "true";
            return new TransferReply($$"""{"code":200,"message":"Success","data":{{answer}}}""");
        }

        private GiftsData MakeGift(string friend) =>
            new() { SenderUUID = friend, SenderName = friend, Data = Kind, ID = friend, RequestType = GiftsData.GiftRequestType.Sent };
    }
}
