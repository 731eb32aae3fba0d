using System.Collections;

namespace Ostrelle.Game;

/// <summary>What is seen of the opponents: a figure of each, his picture, and his clothes on the men in the wall.</summary>
public abstract partial class LiveMatchManager
{
    /// <summary>In seconds.</summary>
    private const float PictureWait = 4;

    protected override void AddPlayersToMatch(KOTournamentPlayer player, KOTournamentStageMatch match)
    {
        base.AddPlayersToMatch(player, match);
        if (!player.IsLocal) StartRoutine(OnPlayersAdded(player));
    }

    /// <summary>
    /// He is dressed as soon as his game has told what he wears, and a portrait is taken of that figure. His picture from the
    /// social network takes its place. Others have nothing better, and the service would show some of them as a shadow.
    /// </summary>
    private static IEnumerator OnPlayersAdded(KOTournamentPlayer player)
    {
        for (var waited = 0f; player && player.CustomisedAvatarData is null && waited < PictureWait; waited += Clock.Delta) yield return null;
        if (!player || player.pAvatarPicture) yield break;
        if (player is { UserID: not null, CustomisedAvatarData: not null })
        {
            ChallengerMannequin.Instance.CreateNewChallenger(player.UserID);
            ChallengerMannequin.Instance.LoadChallengerOutfit(player.UserID, Wear(player), figure => AvPhotoManager.Instance.TakeAvatarPic(figure, picture => Show(player, picture), isLarge: true));
            if (!player.IsBot && !Utilities.IsKnownByAvatar(player.UserID)) LoadPicture(player.UserID, picture => Show(player, picture));
        }
        yield return Wait.Seconds(PictureWait);
        // Screens wait for a picture before they show anybody.
        if (player && !player.pAvatarPicture) Show(player, BasicsTutorialFlowManager.GetRandomBotInfo().mBotImage);
    }

    /// <summary>May hand on none.</summary>
    protected static void LoadPicture(string id, Action<Texture> callback)
    {
        if (Utilities.IsKnownByAvatar(id)) FriendManager.LoadFriendPic(id, (_, picture) => callback(picture));
        else ResourceManager.LoadRaw(UIProfilePictureBase.GetQuery(id, UIProfilePictureBase.PictureType.normal), callback);
    }

    private static void Show(KOTournamentPlayer player, Texture picture)
    {
        if (player && picture) player.pAvatarPicture = picture;
    }

    private OutfitData[] GetOpponentsOutfit(KOTournamentStageMatch match)
    {
        var players = match.IsPlayingUnderExtraTime ? match.GetTiedPlayersInMatch<KOTournamentPlayer>() : [];
        if (players.Count == 0) players = match.GetPlayersInMatch<KOTournamentPlayer>();
        return [.. players.Where(static player => !player.IsLocal && player.CustomisedAvatarData is not null).Select(Wear)];
    }

    private static OutfitData Wear(KOTournamentPlayer player) =>
        OutfitData.Of(player.UserID, type => player.CustomisedAvatarData[type]).DifferFrom(UserData.pInstance.GetCustomizationName(UserData.SHIRT_KEY));
}
