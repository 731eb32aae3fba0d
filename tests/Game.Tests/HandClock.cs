namespace Ostrelle.Game.Tests;

/// <summary>The web service's clock, which stands still until a test moves it.</summary>
internal sealed class HandClock : TimeProvider
{
    public DateTimeOffset Now { get; set; }

    public override DateTimeOffset GetUtcNow() => Now;
}
