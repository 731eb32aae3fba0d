namespace Ostrelle.Game;

/// <summary>The list of what other players want.</summary>
public sealed class UiSocialMenu : ZVUIMenu<SocialElement>
{
    protected override void OnCounted(int count) => GetInParents<UiSocial>().UpdateCount(count);

    protected override void FillRow(SceneObject item, int index) => item.Get<SocialRow>().Init(Entries[index], Remove);

    /// <summary>The next one moves up under the pointer: the second half of a double click must not answer that, too.</summary>
    private void Remove(object done)
    {
        if (Entries.RemoveAll(news => news._ChallengeData == done || news._FriendRequest == done) == 0) return;
        if (_Panel) _Panel.Arrive();
        ShowAgain();
    }
}
