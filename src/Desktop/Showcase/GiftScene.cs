using System.Collections;

namespace Ostrelle.Desktop;

/// <summary>The gifts of a player with many friends: "gifts-cash" and "gifts-energy" with those that have come.</summary>
internal static class GiftScene
{
    private static readonly string[] names = ["Mia", "Jonas", "Aylin", "Maximilian", "Zoë", "Theo", "Lina", "Oskar"];

    public static SceneObject Build(string name)
    {
        var scene = SceneObject.Template();
        var root = ScreenStage.AddRoot(scene, "#2C4F8F");
        new SceneObject("Opener", scene).Add<Opener>(opener => (opener.Root, opener.Kind) = (root, name.Split('-')[1].ToUpperInvariant()));
        return scene;
    }

    private sealed class Opener : Component
    {
        public SceneObject? Root;
        public string Kind = "";

        protected override void OnBegin() => StartRoutine(Open());

        private IEnumerator Open()
        {
            Transfer.Script = Answer;
            ProductConfig.ServiceAddress = "http://service";
            WebServiceConfig.SetDefaults();
            yield return ScreenStage.Load();
            PlayerIOManager.UserData.SoftCurrency = 8400;
            EnergyManager.GetInstance().LostEnergy(5);
            ResourceManager.Load("mainmenu.gpak/TopBar", (inEvent, _, bar, _) =>
            {
                if (inEvent != ResourceEvent.COMPLETE) return;
                ((SceneObject)bar).Clone(Root);
                GiftsPanel.ShowUI(Kind);
            });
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
