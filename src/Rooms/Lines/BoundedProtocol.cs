/*
 * Wraps another hub protocol and hands each call on to it unchanged, except that parsing also
 * watches how much input has piled up. SignalRRoute puts it around the MessagePack protocol, so a
 * message that grows past the limit without ending breaks the connection with an exception instead
 * of being buffered further.
 */
using System.Buffers;
using System.Diagnostics.CodeAnalysis;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.SignalR;
using Microsoft.AspNetCore.SignalR.Protocol;

namespace Ostrelle.Rooms;

/// <summary>A protocol whose messages have an end: a client would wait for that of any, and fill its memory meanwhile.</summary>
internal sealed class BoundedProtocol(IHubProtocol protocol, int largest) : IHubProtocol
{
    public string Name => protocol.Name;

    public int Version => protocol.Version;

    public TransferFormat TransferFormat => protocol.TransferFormat;

    public bool IsVersionSupported(int version) => protocol.IsVersionSupported(version);

    public bool TryParseMessage(ref ReadOnlySequence<byte> input, IInvocationBinder binder, [NotNullWhen(true)] out HubMessage? message)
    {
        if (protocol.TryParseMessage(ref input, binder, out message)) return true;
        // Only bytes that don't yet make up a whole message get here; false asks for more of them.
        return input.Length > largest ? throw new InvalidDataException($"A message has more than {largest} bytes.") : false;
    }

    public void WriteMessage(HubMessage message, IBufferWriter<byte> output) => protocol.WriteMessage(message, output);

    public ReadOnlyMemory<byte> GetMessageBytes(HubMessage message) => protocol.GetMessageBytes(message);
}
