using System.Collections;

namespace Ostrelle.Desktop;

/// <summary>A loot bag that is opened by itself, "bag-premium" or any other; in a window the player opens it.</summary>
internal sealed class BagScene : ScreenShow
{
    private const float FirstHit = 1.4f;
    private const float HitEvery = 1.8f;

    protected override IEnumerator Open()
    {
        ScreenStage.AddBags();
        yield return ScreenStage.Load();
        Chance.Seed(4);
        UIBagController.ShowBagFor(BagManager.Prob_RuleKey_Default, BagManager.GetAllBagIDs(BagManager.Prob_RuleKey_Default).Find(id => id.Equals(Part, StringComparison.OrdinalIgnoreCase)));
        if (!IsPicture) yield break;
        yield return Wait.Seconds(FirstHit);
        while (UIBagController.pIsBagShowing)
        {
            if (UiRewardsBagScreen.Instance) UiRewardsBagScreen.Instance.ExecuteBackButton();
            yield return Wait.Seconds(HitEvery);
        }
    }
}
