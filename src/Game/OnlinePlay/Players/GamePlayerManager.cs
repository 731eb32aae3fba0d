namespace Ostrelle.Game;

/// <summary>The players of the game's own matches.</summary>
public sealed class GamePlayerManager : PlayerManager
{
    protected override Player OnInstantiate(SceneObject playerObject, bool isBot) =>
        isBot ? playerObject.Add<KOTournamentBotPlayer>() : playerObject.Add<KOTournamentPlayer>();
}
