namespace Ostrelle.Game;

/// <summary>Runs the locker room, and holds the catalogue that all avatars are dressed from.</summary>
public sealed class LockerRoomLogic : Component
{
    public static ArticleCatalogue articleCat;
    public static OutfitCatalogue outfitCat;
}
