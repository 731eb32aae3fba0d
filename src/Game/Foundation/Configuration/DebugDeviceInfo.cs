namespace Ostrelle.Game;

/// <summary>A tester's device, whose log tells more.</summary>
public class DebugDeviceInfo
{
    /// <summary>The player's id on that device.</summary>
    public string DeviceID;

    public Priority Priority = Priority.High;
    public string DebugMask;
}
