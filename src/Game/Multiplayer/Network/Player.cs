namespace Ostrelle.Game;

/// <summary>A player of an online match, as each of the games that take part sees him.</summary>
public class Player : EntityBase
{
    public enum AppStatus
    {
        None = 0, OutOfFocus = 1, Disconnected = 2,
    }

    public virtual bool IsLocal => false;

    public virtual AppStatus pAppStatus { get; set; }

    /// <summary>This game's own player; none outside online matches.</summary>
    public static Player GetLocalPlayer() => Scenes.FindAll<Player>().Find(static player => player.IsLocal);

    /// <summary>The master counts how long a player is away.</summary>
    public void StartOutOfFocusCounter() { }

    public virtual void StartOutOfFocusSimulation(DateTime focusLost) { }

    public virtual void StopOutOfFocusSimulation() { }
}
