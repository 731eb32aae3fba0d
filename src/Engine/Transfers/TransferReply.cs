using System.Text;

namespace Ostrelle.Engine;

/// <summary>A scripted answer; it arrives after a number of frames, 1 at the least.</summary>
public sealed record TransferReply(byte[] Bytes, string Error = "", int Frames = 1)
{
    public TransferReply(string text, int frames = 1) : this(Encoding.UTF8.GetBytes(text), "", frames) { }

    public static TransferReply Failure(string error, int frames = 1) => new([], error, frames);
}
