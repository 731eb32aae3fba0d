/*
 * Checks how BoundedProtocol treats sizes when it wraps the MessagePack protocol with a limit of
 * 1000: one unfinished message against the limit, then many finished ones. The class is its own
 * binder and tells the parser to expect a byte array as the argument.
 */
using System.Buffers;
using Microsoft.AspNetCore.SignalR;
using Microsoft.AspNetCore.SignalR.Protocol;

namespace Ostrelle.Rooms.Tests;

public sealed class BoundedProtocolTests : IInvocationBinder
{
    private readonly BoundedProtocol protocol = new(new MessagePackHubProtocol(), 1000);

    [Fact]
    public void A_message_is_awaited_up_to_its_largest_size_and_no_further()
    {
        // What follows is said to have 2 GB.
        byte[] endless = [0xFF, 0xFF, 0xFF, 0xFF, 7, .. new byte[1000]];
        // The five length bytes count towards the limit: 1000 bytes are merely unfinished, 1005
        // throw.
        Assert.False(Reads(endless[..1000]));
        Assert.Throws<InvalidDataException>(() => Reads(endless));
    }

    [Fact]
    public void Many_small_messages_at_once_are_none_too_large()
    {
        // Fifty messages of over 100 bytes exceed 5000 together, but the limit holds for one
        // message.
        var small = protocol.GetMessageBytes(new InvocationMessage("Receive", [new byte[100]])).ToArray();
        Assert.True(Reads([.. Enumerable.Repeat(small, 50).SelectMany(static message => message)]));
    }

    private bool Reads(byte[] received)
    {
        var input = new ReadOnlySequence<byte>(received);
        return protocol.TryParseMessage(ref input, this, out _);
    }

    Type IInvocationBinder.GetReturnType(string invocationId) => typeof(object);

    IReadOnlyList<Type> IInvocationBinder.GetParameterTypes(string methodName) => [typeof(byte[])];

    Type IInvocationBinder.GetStreamItemType(string streamId) => typeof(object);
}
