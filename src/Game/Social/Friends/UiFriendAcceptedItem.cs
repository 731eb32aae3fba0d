namespace Ostrelle.Game;

/// <summary>A row that tells of somebody who has become a friend, and leads to a first match against him.</summary>
public sealed class UiFriendAcceptedItem : BaseBehaviour
{
    public readonly Signal<ZVPlayerInfo> OnChallengeClicked = new();

    public SceneObject _AcceptedItemContainer;
    public UIProfilePicture2D _IconImage;
    public Label _DisplayText;

    private ZVPlayerInfo mPlayerInfo;

    public void Init(ZVPlayerInfo player)
    {
        if (player is null) return;
        mPlayerInfo = player;
        _IconImage.UserID = player._UUID;
        _DisplayText.Text = string.Format(Localization.Get("accepted_friend_request"), player.Name.Stress());
        _AcceptedItemContainer.SetActive(true);
    }

    /// <summary>The list takes the row back.</summary>
    public void Reset() => _AcceptedItemContainer.SetActive(false);

    public void HandleChallengeClicked() => OnChallengeClicked.Raise(mPlayerInfo);
}
