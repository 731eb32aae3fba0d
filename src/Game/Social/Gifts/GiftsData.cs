using System.Text.Json.Serialization;

namespace Ostrelle.Game;

/// <summary>One gift, as the service keeps it for whoever is to have it. The host's gifts never leave the device.</summary>
public sealed class GiftsData
{
    public const string Energy = "ENERGY";
    public const string Cash = "CASH";

    public enum GiftRequestType
    {
        /// <summary>A gift of the host that has been taken, or isn't due yet.</summary>
        None,
        Sent, Requested,
    }

    public string SenderUUID;
    [JsonConverter(typeof(JsonNameConverter))] public string SenderName;

    /// <summary>What is in it: <see cref="Cash"/> or <see cref="Energy"/>.</summary>
    public string Data;
    public string ID;
    public List<string> Receivers;
    public GiftRequestType RequestType;

    /// <summary>From when on the sender may give the same again.</summary>
    public DateTime Time;
}
