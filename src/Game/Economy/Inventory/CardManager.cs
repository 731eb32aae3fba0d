using System.Globalization;

namespace Ostrelle.Game;

/// <summary>
/// The cards that balls are collected as. The profile keeps their number; a ball is the player's once its set is complete.
/// </summary>
public static class CardManager
{
    private const string mCardPrefix = "Card_";

    public static string GetKey(string id) => mCardPrefix + id;

    /// <summary>None, with an error in the log, for an id that is no ball's.</summary>
    public static BallStyle GetItem(string id)
    {
        var ball = LockerRoomLogic.articleCat ? LockerRoomLogic.articleCat.balls.Find(ball => ball.ID == id) : null;
        if (ball is null) ZVDebug.LogError("Cant fetch item for ID -> " + id);
        return ball;
    }

    public static int GetOwnedForItem(string id) => UserData.IsReady ? UserData.pInstance.GetOwnedItemCount(GetKey(id)) : 0;

    public static int GetRequiredQuantityForItem(string id) => GetItem(id)?._RequiredCards ?? 0;

    /// <summary>None for a ball that the player has bought. Below 0 for a player with more cards than the ball takes.</summary>
    public static int GetRemainingQuantityForItem(string id) =>
        UserData.IsReady && UserData.pInstance.IsItemOwned(id) ? 0 : GetRequiredQuantityForItem(id) - GetOwnedForItem(id);

    /// <summary>Doesn't save the profile.</summary>
    public static void SetQuantityForItem(string ID, int cardsAmount) =>
        UserData.pInstance.PlayerOwnedItems[GetKey(ID)] = cardsAmount.ToString(CultureInfo.InvariantCulture);

    /// <summary>Adds cards up to the full set. Cards of a set that was complete before give the ball itself.</summary>
    public static void AddQuanitityForItem(string ID, int cardsAmount)
    {
        if (GetItem(ID) is null) return;
        var remaining = GetRemainingQuantityForItem(ID);
        if (remaining <= 0) UserData.pInstance.AddToOwnedItems(ID, 1, inSave: true);
        else
        {
            SetQuantityForItem(ID, GetOwnedForItem(ID) + Math.Min(cardsAmount, remaining));
            UserData.Save();
        }
    }
}
