namespace Ostrelle.Game;

/// <summary>Shows notifications when their time has come, whether the game runs or not.</summary>
public interface ILocalNotificationScheduler
{
    /// <summary>Takes the place of an earlier one with the same id.</summary>
    void Schedule(int id, DateTime fireDate, string title, string message);

    void Cancel(int id);
}
