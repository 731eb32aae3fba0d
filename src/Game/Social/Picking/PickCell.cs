namespace Ostrelle.Game;

/// <summary>Somebody whom the player may pick from a list.</summary>
public sealed class PickCell : BaseBehaviour
{
    public Label friendName;
    public UIProfilePicture2D friendPicture;
    public CheckBox _CheckBox;

    /// <summary>Takes the box's place for those whom the player can't pick just now.</summary>
    public SceneObject _Waits;

    private string id;

    public void Show(PickMenu.Person person, bool isPicked, bool canPick)
    {
        Object.SetActive(person is not null);
        if (person is null) return;
        friendName.Text = friendPicture.PlayerName = person.Name;
        _CheckBox.SetSilently(isPicked);
        _CheckBox.Enabled = canPick;
        _Waits.SetActive(!canPick);
        if (id == person.ID) return;
        id = person.ID;
        friendPicture.UserID = "";
        friendPicture.PictureURL = "";
        friendPicture.SetTexture(null);
        if (person.PictureURL is null) friendPicture.UserID = id;
        else friendPicture.PictureURL = person.PictureURL;
    }

    public void OnItemChecked() => GetInParents<PickMenu>().Pick(id, _CheckBox.Value);
}
