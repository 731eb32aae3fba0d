namespace Ostrelle.Game;

/// <summary>A player of an online match, as each of the games that take part sees him.</summary>
public class Player : EntityBase
{
    public virtual bool IsLocal => false;

    /// <summary>This game's own player; none outside online matches.</summary>
    public static Player GetLocalPlayer() => Scenes.FindAll<Player>().Find(static player => player.IsLocal);
}
