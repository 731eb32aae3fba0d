namespace Ostrelle.Game;

/// <summary>Somebody whom a player may meet in his first match.</summary>
public sealed class BotInfo
{
    public string _BotName = "";
    public Texture mBotImage;
}
