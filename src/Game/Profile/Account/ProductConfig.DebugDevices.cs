/*
 * Looks for the player's id in the configured list and, on a match, sets the log's priority and
 * masks, then what the console shows. A missing console therefore costs only the last step.
 */
namespace Ostrelle.Game;

/// <summary>Devices of testers, whose logs tell more.</summary>
public partial class ProductConfig
{
    public static partial void CheckIfDebugDevice()
    {
        if (pInstance.DebugDevices is not { Count: > 0 } devices)
        {
            Log.Message("No Debug devices specified.");
            return;
        }
        // With a social account this is the account's id, not the device's, so the list entry has
        // to hold that one.
        var id = Utilities.GetUUID();
        if (devices.Find(device => Utilities.Equals(device.DeviceID, id)) is not { } own)
        {
            Log.Message("This device is not part of Debug device list : " + id);
            return;
        }
        Log.Message("This is a debug device : " + id);
        ZVDebug.pLogPriority = own.Priority;
        ZVDebug.AddMaskFromArray(own.DebugMask);
        if (LogConsole.pInstance is not { } console || !console)
        {
            Log.Error("LogConsole.pInstance is null");
            return;
        }
        // The lower the priority, the more kinds show; exceptions and stack traces don't depend on
        // it.
        console._RemoteShowLog = own.Priority <= Priority.Low;
        console._RemoteShowWarning = own.Priority <= Priority.Mid;
        console._RemoteShowError = own.Priority <= Priority.High;
        console._RemoteShowException = true;
        console._RemoteShowStackTrace = true;
    }
}
