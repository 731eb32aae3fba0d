using System.Collections;

namespace Ostrelle.Desktop;

/// <summary>A loot bag that is opened by itself, "bag-premium" or any other; in a window the player opens it.</summary>
internal static class BagScene
{
    public static SceneObject Build(string name, bool isPicture)
    {
        var scene = SceneObject.Template();
        ScreenStage.AddRoot(scene, "#2C4F8F");
        new SceneObject("Bags", scene).Add<UIBagController>(static bags => bags._BagTextureInfo = BagLooks());
        new SceneObject("Opener", scene).Add<Opener>(opener => (opener.Bag, opener.OpensItself) = (name.Split('-')[^1], isPicture));
        return scene;
    }

    internal static List<UIBagController.BagTextureInfo> BagLooks()
    {
        var bundle = Bundle.Open(Path.Combine(ShippedData.Files, "bag.gpak"), out _)!;
        var looks = new[] { ("Free", "lime"), ("FTUE", "red"), ("Common", "blue"), ("Rare", "violet"), ("Premium", "gold"), ("National", "orange") };
        return [.. looks.Select(look => new UIBagController.BagTextureInfo
        {
            ID = look.Item1, _BagMaterial = bundle.Get<Material>("Bag-" + look.Item1), _SagaBagMaterial = bundle.Get<Material>("Bag-" + look.Item1), _BagTexture = bundle.Get<Texture>("Picture-" + look.Item2),
        })];
    }

    private sealed class Opener : Component
    {
        private const float FirstHit = 1.4f;
        private const float HitEvery = 1.8f;

        public string Bag = "";
        public bool OpensItself;

        protected override void OnBegin() => StartRoutine(Open());

        private IEnumerator Open()
        {
            yield return ScreenStage.Load();
            Chance.Seed(4);
            UIBagController.ShowBagFor(BagManager.Prob_RuleKey_Default, BagManager.GetAllBagIDs(BagManager.Prob_RuleKey_Default).Find(id => id.Equals(Bag, StringComparison.OrdinalIgnoreCase)));
            if (!OpensItself) yield break;
            yield return Wait.Seconds(FirstHit);
            while (UIBagController.pIsBagShowing)
            {
                if (UiRewardsBagScreen.Instance) UiRewardsBagScreen.Instance.ExecuteBackButton();
                yield return Wait.Seconds(HitEvery);
            }
        }
    }
}
