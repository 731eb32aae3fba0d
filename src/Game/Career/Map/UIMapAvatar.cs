namespace Ostrelle.Game;

/// <summary>A small figure with somebody's picture that stands on a tile.</summary>
public class UIMapAvatar : BaseBehaviour
{
    [Optional] public UIProfilePicture3D mProfilePicture;

    private MapSlot mSlot;

    /// <summary>Setting it puts the figure there.</summary>
    [Runtime]
    public MapSlot pSlot
    {
        get => mSlot;
        set
        {
            mSlot = value;
            Object.SetParent(value.Object, keepWorldPose: false);
            Transform.LocalPosition = Vector3.Zero;
        }
    }

    /// <summary>Whose figure it is.</summary>
    [Runtime] public string pUserID { get; set; }

    public void Set(MapSlot slot, string userId, bool show)
    {
        pUserID = userId;
        if (slot != mSlot) pSlot = slot;
        Show(show);
        if (!show || !mProfilePicture) return;
        mProfilePicture.UserID = userId;
        mProfilePicture.UpdatePicture();
    }

    public virtual void Show(bool show) => Object.SetActive(show);
}
