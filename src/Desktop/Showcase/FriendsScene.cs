using System.Collections;

namespace Ostrelle.Desktop;

/// <summary>
/// The friends of a player who has a thousand of them: "friends-list", "friends-edit" to block some, "friends-world" with
/// strangers, "friends-add", and the profiles "friends-me" and "friends-player". "friends-none" is for a player who has nobody yet.
/// </summary>
internal static class FriendsScene
{
    private const int Count = 1000;

    private static readonly string[] names = ["Mia", "Jonas", "Aylin", "Maximilian", "Zoë", "Theo", "Lina", "Oskar"];
    private static readonly string[] countries = ["DE", "FR", "BR", "JP", "SE", "NG"];

    public static SceneObject Build(string name)
    {
        var scene = SceneObject.Template();
        var root = ScreenStage.AddRoot(scene, "#2C4F8F");
        new SceneObject("Opener", scene).Add<Opener>(opener => (opener.Root, opener.Part) = (root, name.Split('-')[1]));
        return scene;
    }

    private sealed class Opener : Component
    {
        public SceneObject? Root;
        public string Part = "";

        protected override void OnBegin() => StartRoutine(Open());

        private IEnumerator Open()
        {
            yield return ScreenStage.Load(Answer);
            Utilities.GetUniqueID();
            ResourceManager.Load("countryflags.gpak");
            if (Part != "none") FriendManager.LoadGuestFriends();
            yield return Wait.Seconds(0.2f);
            switch (Part)
            {
                case "add": UiAddFriends.ShowUi(); break;
                case "me": UiProfile.ShowUi(UserData.pInstance.UUID); break;
                case "player": UiProfile.ShowUi("friend 3"); break;
                default: ResourceManager.Load("playwithfriends.gpak/" + (Part == "world" ? "World" : "Friends"), OnTabLoaded); break;
            }
        }

        private void OnTabLoaded(ResourceEvent inEvent, string address, object tab, object userData)
        {
            if (inEvent != ResourceEvent.COMPLETE) return;
            var screen = ((SceneObject)tab).Clone(Root);
            if (Part == "edit") Delay(() => screen.Get<UiFriends>()!.OnClickEdit(), 0.1f);
        }

        private static TransferReply? Answer(TransferRequest request)
        {
            if (!Transfer.IsWeb(request.Address)) return null;
            var answer = Path.GetFileName(request.Address) switch
            {
                "getAllBuddies" => Json.Write(Enumerable.Range(0, Count).Select(static i => MakePlayer(i, "friend")).ToList()),
                "getRandomUsersGlobal" => Json.Write(Enumerable.Range(0, 25).Select(static i => MakePlayer(i, "stranger")).ToList()),
                "getUserByUUID" => Json.Write(new UserData { PlayerName = names[3], BuddyCode = "code3", Country = "BR", TotalGoals = 1834, TotalMedals = 61, CurrentMedals = 12, TotalOnevsXWon = 48, VsGlobalWinStreak = 5 }),
                "levelLeaderboard" => "{}",
                _ => "false",
            };
            return new TransferReply($$"""{"code":200,"message":"Success","data":{{answer}}}""");
        }

        private static ZVPlayerInfo MakePlayer(int number, string kind) => new()
        {
            _UUID = $"{kind} {number}", _BuddyCode = $"{kind[0]}{number:000000}", _Name = names[number % names.Length], _IsGuest = number % 7 == 3, _Country = countries[number % countries.Length],
            _IsOnline = number < 3, _IsBusy = number == 2, _LastCheckinTime = ServerTime.pCurrentTime - TimeSpan.FromMinutes(number * number * 17),
        };
    }
}
