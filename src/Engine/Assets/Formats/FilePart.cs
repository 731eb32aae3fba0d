using Microsoft.Win32.SafeHandles;

namespace Ostrelle.Engine;

/// <summary>A part of an open file that others read as well. It keeps a place of its own, and leaves the file open.</summary>
internal sealed class FilePart(SafeFileHandle file, long start, int length) : Stream
{
    private int place;

    public override bool CanRead => true;

    public override bool CanSeek => true;

    public override bool CanWrite => false;

    public override long Length => length;

    public override long Position
    {
        get => place;
        // Behind its end there is nothing to read, and a damaged file may ask for anything.
        set => place = (int)Math.Clamp(value, 0, length);
    }

    public override int Read(Span<byte> buffer)
    {
        var read = RandomAccess.Read(file, buffer[..Math.Min(buffer.Length, length - place)], start + place);
        place += read;
        return read;
    }

    public override int Read(byte[] buffer, int offset, int count) => Read(buffer.AsSpan(offset, count));

    public override void Flush()
    {
    }

    public override long Seek(long offset, SeekOrigin origin) =>
        Position = offset + (origin switch { SeekOrigin.Begin => 0, SeekOrigin.Current => place, _ => length });

    public override void SetLength(long value) => throw new NotSupportedException();

    public override void Write(byte[] buffer, int offset, int count) => throw new NotSupportedException();
}
