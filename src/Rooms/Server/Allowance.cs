namespace Ostrelle.Rooms;

/// <summary>So much at once, and then as much again in the course of time. Whoever takes more has nothing until he has made up for it.</summary>
internal sealed class Allowance(double atOnce, double perSecond)
{
    private readonly Lock gate = new();
    private double taken;
    private double takenAt;

    public bool Has(double amount, double now) => CountTaken(now) + amount <= atOnce;

    public bool IsUntouched(double now) => CountTaken(now) <= 0;

    /// <summary>False if it was more than there is.</summary>
    public bool Take(double amount, double now)
    {
        lock (gate)
        {
            (taken, takenAt) = (Math.Max(0, CountTaken(now)) + amount, now);
            return taken <= atOnce;
        }
    }

    private double CountTaken(double now)
    {
        lock (gate) return taken - (now - takenAt) * perSecond;
    }
}
