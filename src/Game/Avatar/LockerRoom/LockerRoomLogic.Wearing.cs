using System.Collections;

namespace Ostrelle.Game;

/// <summary>
/// What a touch of a tile does. Owned articles are saved at once; what the player doesn't own is only tried on, and the
/// next step takes it off again.
/// </summary>
public sealed partial class LockerRoomLogic
{
    public float _PlayerOutAnimSpeed = 1.5f;

    /// <summary>The tile whose buy button counts.</summary>
    private ItemSlot mCurrentSlot;
    private Face newFace;

    /// <summary>The kind on the shelf; none among outfits and at the jersey.</summary>
    [Runtime] public ArticleType? currentArticle { get; private set; }

    private void HandleOnArticleTabSelected(ArticleType kind)
    {
        if (kind != currentArticle) RestoreParts();
        ForgetSlot();
        currentArticle = kind;
        panel.SetOptionMode(kind);
        lockerRoomCamera.ZoomCameraIn(kind);
    }

    /// <param name="outfit">What is worn again after the shop has been open; else none.</param>
    private void HandleOnOutfitsTabSelected(OutfitData outfit)
    {
        ForgetSlot();
        currentArticle = null;
        lockerRoomCamera.ZoomCameraOut();
        if (outfit is not null) outfit.WearOutfit(mannequin, updateJerseyText: false);
        else RestoreParts();
        var outfits = outfitCat.ReadOnlyCopy.outfits;
        if (outfits.Count == 0) return;
        foreach (var each in outfits) each.Initialise();
        panel.itemPanel.AddToItems([.. outfits], purchasable: true);
    }

    private void HandlePanelOnSelectOption(ItemSlot slot)
    {
        if (slot == mCurrentSlot) return;
        ForgetSlot();
        mCurrentSlot = slot;
        slot.OnBuyClicked.Add(HandlePurchasePopupOkay);
        UpdateMannequinItem(slot);
    }

    /// <summary>The shelf uses its tiles again for other articles, so the choice ends with what was on it.</summary>
    private void ForgetSlot()
    {
        if (mCurrentSlot) mCurrentSlot.OnBuyClicked.Remove(HandlePurchasePopupOkay);
        mCurrentSlot = null;
    }

    private void UpdateMannequinItem(ItemSlot slot)
    {
        if (slot.isOutfit) PutOn(slot.outfit, isOwned: slot.IsOwned);
        else if (slot.article.type == ArticleType.face) ChangeFace(slot.keyID);
        else if (currentArticle is { } kind)
        {
            mannequin.SetDirty(!slot.IsOwned, kind);
            if (!slot.IsOwned) return;
            PlayerIOManager.UserData.SavePlayerCustomizationByType(slot.article.type, slot.keyID, save: true);
            mannequin[kind] = articleCat.ReadOnlyCopy.GetArticle(kind, slot.keyID);
            ClothingSounds.Play(kind, slot.keyID);
        }
    }

    /// <summary>Not every outfit has a hat or a ball: where this one has none, what was tried on before goes.</summary>
    private void PutOn(OutfitData outfit, bool isOwned)
    {
        foreach (var part in outfit.Parts) mannequin.SetDirty(false, part.type);
        mannequin.RestoreOldParts();
        mannequin.SetDirty(!isOwned);
        outfit.WearOutfit(mannequin, updateJerseyText: true);
        ClothingSounds.Play(null, outfit.ID);
        if (!isOwned) return;
        foreach (var part in outfit.Parts) PlayerIOManager.UserData.SavePlayerCustomizationByType(part.type, part.ID, save: false);
        UserData.Save();
    }

    /// <summary>Another man walks in; looks of the same man change where he stands.</summary>
    private void ChangeFace(string id)
    {
        FinishFace();
        newFace = articleCat.ReadOnlyCopy.GetArticle(ArticleType.face, id) as Face;
        if (!newFace) return;
        if (mannequin.face && Family(id).Contains(Family(mannequin.face.ID), StringComparison.Ordinal)) FinishFace();
        else
        {
            if (FindSkinFor(id) is { } skin) PlayerIOManager.UserData.SavePlayerCustomizationByType(ArticleType.skin, skin.ID, save: false);
            PlayerIOManager.UserData.SavePlayerCustomizationByType(ArticleType.face, id, save: true);
            panel.SetDummyState(true);
            StartRoutine(ApplyFace());
        }

        static string Family(string face) => face.Split('_')[0];
    }

    /// <summary>
    /// A man comes in the tone that his picture shows, or in the nearest that the player has. None if the player wears the colour of
    /// a visitor, for that stays.
    /// </summary>
    private Skin FindSkinFor(string man)
    {
        if (IsVisitor(mannequin.skin)) return null;
        var own = (int)ContentLoader.skinLoader.GetOwnTone(man);
        return articleCat.ReadOnlyCopy.skins.Where(skin => !IsVisitor(skin) && PlayerIOManager.UserData.IsItemOwned(skin.ID)).MinBy(skin => Math.Abs(Skin.ToneOf(skin.ID) - own));

        static bool IsVisitor(Skin skin) => skin && Skin.ToneOf(skin.ID) > (int)SkinType.DarkerSkin;
    }

    private IEnumerator ApplyFace()
    {
        var avatar = PlayerModelAligner.Instance;
        TurnAvatar();
        avatar.SetAnimationSpeed(avatar._LockerRoomOutClipName, _PlayerOutAnimSpeed);
        avatar.PlayLockerRoomOutAnimation();
        yield return Wait.Seconds(PlayerModelAligner.GetClipLengthFor(avatar._LockerRoomOutClipName) / 2);
        FinishFace();
        yield return Wait.EndOfFrame;
        avatar.PlayerInFromLeftSide();
        yield return Wait.Seconds(1);
        panel.SetDummyState(false);
    }

    /// <summary>Also when the player doesn't wait for the walk.</summary>
    private void FinishFace()
    {
        if (!newFace) return;
        mannequin.skin = mannequin.GetOutfitData().skin;
        mannequin.face = newFace;
        newFace = null;
        var avatar = PlayerModelAligner.Instance;
        avatar.SetAnimationSpeed(avatar._LockerRoomOutClipName, 1);
    }

    private void RestoreParts()
    {
        if (currentArticle is { } kind) mannequin.SetDirty(true, kind);
        mannequin.RestoreOldParts();
    }
}
