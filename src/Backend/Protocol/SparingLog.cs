using System.Data.Common;
using System.Diagnostics;
using Microsoft.Extensions.Logging;
using Ostrelle.Backend.Storage;

namespace Ostrelle.Backend.Protocol;

/// <summary>What strangers can make the service say, it says once a minute: they would fill the disk with it.</summary>
internal sealed class SparingLog(ILogger<SparingLog> log)
{
    private static readonly TimeSpan pause = TimeSpan.FromMinutes(1);

    private readonly Dictionary<string, long> said = [];

    /// <param name="what">The same words each time.</param>
    public void Warn(string what, string why)
    {
        if (IsDue(what)) log.LogWarning("{What}: {Why}", what, why);
    }

    /// <summary>Only a fault of the service leaves a trace.</summary>
    public void Report(Exception failure)
    {
        if (failure is DbException away && Database.IsAway(away)) Warn("The database doesn't answer", away.Message);
        else if (IsDue($"{failure.GetType()} {failure.TargetSite}")) log.LogError(failure, "A request failed");
    }

    private bool IsDue(string what)
    {
        lock (said)
        {
            if (said.TryGetValue(what, out var last) && Stopwatch.GetElapsedTime(last) < pause) return false;
            said[what] = Stopwatch.GetTimestamp();
            return true;
        }
    }
}
