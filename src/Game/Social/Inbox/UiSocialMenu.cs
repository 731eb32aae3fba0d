namespace Ostrelle.Game;

/// <summary>The list of what other players want.</summary>
public sealed class UiSocialMenu : ZVUIMenu<SocialElement>
{
    protected override void OnCounted(int count) => GetInParents<UiSocial>().UpdateCount(count);

    protected override void FillRow(SceneObject item, int index) => item.Get<SocialRow>().Init(Entries[index], Remove);

    private void Remove(object done)
    {
        if (Entries.RemoveAll(news => news._ChallengeData == done || news._FriendRequest == done) > 0) ShowAgain();
    }
}
