namespace Ostrelle.Tests;

/// <summary>The clock of the services, and of a device, which stands still until a test moves it.</summary>
internal sealed class HandClock : TimeProvider
{
    public DateTimeOffset Now { get; set; } = new(2026, 12, 23, 10, 0, 0, TimeSpan.Zero);

    /// <summary>By so much somebody has set the date, which is nothing to what the clock measures.</summary>
    public TimeSpan Change { get; set; }

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override DateTimeOffset GetUtcNow() => Now + Change;

    public override long GetTimestamp() => Now.Ticks;
}
