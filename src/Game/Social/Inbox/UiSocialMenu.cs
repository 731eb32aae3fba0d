namespace Ostrelle.Game;

/// <summary>The list of what other players want.</summary>
public sealed class UiSocialMenu : ZVUIMenu
{
    private List<SocialElement> mSocialElements = [];

    public void PopulateItems(List<SocialElement> elements)
    {
        mSocialElements = elements;
        ShowRows(elements.Count);
        GetInParents<UiSocial>().UpdateCount(elements.Count);
    }

    protected override void FillRow(SceneObject item, int index) => item.Get<SocialRow>().Init(mSocialElements[index], Remove);

    private void Remove(object done)
    {
        if (mSocialElements.RemoveAll(news => news._ChallengeData == done || news._FriendRequest == done) > 0 && this) PopulateItems(mSocialElements);
    }
}
