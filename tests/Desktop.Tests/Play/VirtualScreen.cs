/*
 * Starts an Xvfb server and talks to it over its Unix socket in raw X11 requests, built by Request
 * and Put. The constructor's order matters: the server's number leads to the socket, Greet has to
 * be the first exchange on it and yields the root window, and only then can FindExtension ask for
 * the code that UseMouse needs. Requests with an answer go through Ask, which waits for it; the
 * others are just sent. All numbers are little-endian, as Greet announces.
 */
using System.Buffers.Binary;
using System.Diagnostics;
using System.Net.Sockets;
using System.Text;

namespace Ostrelle.Desktop.Tests;

/// <summary>
/// A screen of a test's own, with a mouse. It speaks as much of the X protocol as that takes, so no other tool has to be installed.
/// </summary>
internal sealed class VirtualScreen : IDisposable
{
    private const string Server = "Xvfb";
    private const int Width = 1280, Height = 1024;

    private readonly Process server;
    /// <summary>
    /// A server that falls silent makes a read fail after 30 seconds instead of holding up the test
    /// run.
    /// </summary>
    private readonly Socket connection = new(AddressFamily.Unix, SocketType.Stream, ProtocolType.Unspecified) { ReceiveTimeout = 30_000 };
    private readonly uint root;
    private readonly byte mouse;

    public VirtualScreen()
    {
        // The server looks for a free number by itself, and tells it when it is ready.
        server = Process.Start(new ProcessStartInfo(Server, ["-displayfd", "1", "-terminate", "-nolisten", "tcp", "-screen", "0", $"{Width}x{Height}x24"])
        {
            RedirectStandardOutput = true, RedirectStandardError = true,
        })!;
        // Somebody has to read the errors away, or a full pipe would block the server.
        server.ErrorDataReceived += static (_, _) => { };
        server.BeginErrorReadLine();
        // Blocks until the server is ready and writes its number; null means that it has ended
        // without one.
        var number = server.StandardOutput.ReadLine() ?? throw new InvalidOperationException($"{Server} doesn't start.");
        Name = ":" + number;
        // With -terminate the server ends with its last client, so this connection also keeps it
        // alive between two games.
        connection.Connect(new UnixDomainSocketEndPoint("/tmp/.X11-unix/X" + number));
        root = Greet();
        mouse = FindExtension("XTEST");
    }

    public static bool IsAvailable => (Environment.GetEnvironmentVariable("PATH") ?? "").Split(Path.PathSeparator).Any(static folder => File.Exists(Path.Combine(folder, Server)));

    /// <summary>What programs know it by, as the variable DISPLAY.</summary>
    public string Name { get; }

    /// <summary>
    /// In X11, 6 is a movement, 4 a button pressed and 5 a button let go. Detail 0 makes the
    /// movement an absolute one; for buttons, 1 is the left one.
    /// </summary>
    public void MoveMouse(int x, int y) => UseMouse(6, 0, x, y);

    public void PressButton() => UseMouse(4, 1, 0, 0);

    public void LetButtonGo() => UseMouse(5, 1, 0, 0);

    /// <summary>Asks all windows to close, as the X in their corner does.</summary>
    public void CloseWindows()
    {
        var (protocols, delete) = (FindAtom("WM_PROTOCOLS"), FindAtom("WM_DELETE_WINDOW"));
        foreach (var window in FindWindows())
        {
            // SendEvent has a head of 12 bytes, with the receiving window at 4, and then the event
            // itself. That is a ClientMessage (33) made of 32-bit values: its window at 16, its
            // type at 20 and its first value at 24.
            var message = Request(25, 0, 44).Put(4, window).Put(16, window).Put(20, protocols).Put(24, delete);
            (message[12], message[13]) = (33, 32);
            connection.Send(message);
        }
    }

    /// <summary>Tells all windows that nobody can see them, or that they are back.</summary>
    public void Minimise(bool on)
    {
        // Replaces the window's whole state by a list of one atom. When the windows come back,
        // that atom is 0, which names no state.
        var (state, atom, hidden) = (FindAtom("_NET_WM_STATE"), FindAtom("ATOM"), FindAtom("_NET_WM_STATE_HIDDEN"));
        foreach (var window in FindWindows())
            connection.Send(Request(18, 0, 28).Put(4, window).Put(8, state).Put(12, atom).Put(16, 32).Put(20, 1).Put(24, on ? hidden : 0));
    }

    /// <summary>What the screen shows.</summary>
    public byte[] TakePicture()
    {
        const int header = 32;
        // GetImage in format 2 gives whole pixels, here from the corner 0,0. Width and height
        // share one number, the width in the lower half: 1280 | 1024 << 16.
        var request = Request(73, 2, 20).Put(4, root).Put(12, Width | (Height << 16)).Put(16, uint.MaxValue);
        var pixels = Ask(request).AsSpan(header, Width * Height * 4).ToArray();
        // The server sends blue, green, red and an unused byte; the picture wants red first and
        // full opacity. The right side is read before anything is written, so the swap needs no
        // helper.
        for (var i = 0; i < pixels.Length; i += 4) (pixels[i], pixels[i + 2], pixels[i + 3]) = (pixels[i + 2], pixels[i], 255);
        return Picture.EncodePng(new Texture(Width, Height, pixels));
    }

    public void Dispose()
    {
        // Our connection goes first. The server may then end by itself, and Kill is for when other
        // clients still hold it.
        connection.Dispose();
        server.Kill();
        server.WaitForExit();
        server.Dispose();
    }

    /// <summary>
    /// The length has to be a multiple of four, since X counts it in units of four bytes: 36
    /// becomes 9. Only the low byte of that count is written, which limits a request to 1020 bytes.
    /// </summary>
    private static byte[] Request(byte code, byte detail, int length)
    {
        var request = new byte[length];
        (request[0], request[1], request[2]) = (code, detail, (byte)(length / 4));
        return request;
    }

    /// <summary>The answer lists what the server can do; of interest is the window behind all others.</summary>
    private uint Greet()
    {
        // The letter l chooses little-endian, 11 is the protocol's version, and the zeros say that
        // no authorisation follows.
        connection.Send([(byte)'l', 0, 11, 0, 0, 0, 0, 0, 0, 0, 0, 0]);
        // The first eight bytes hold the verdict at 0 and, at 6, how many units of four bytes
        // follow.
        var start = Receive(8);
        var answer = Receive(BinaryPrimitives.ReadUInt16LittleEndian(start.AsSpan(6)) * 4);
        if (start[0] != 1) throw new InvalidOperationException("The screen refuses the test: " + Encoding.ASCII.GetString(answer));
        var maker = BinaryPrimitives.ReadUInt16LittleEndian(answer.AsSpan(16));
        // The first screen, which begins with its root window, comes after 32 fixed bytes, the
        // maker's name and eight bytes for each pixel format. The name is filled up to a multiple
        // of four: 21 letters take 24 bytes.
        return BinaryPrimitives.ReadUInt32LittleEndian(answer.AsSpan(32 + (maker + 3) / 4 * 4 + answer[21] * 8));
    }

    /// <summary>
    /// Lists the direct children of the root only. That reaches the programs' own windows, as no
    /// window manager is started here that would wrap them in frames.
    /// </summary>
    private uint[] FindWindows()
    {
        var windows = Ask(Request(15, 0, 8).Put(4, root));
        return [.. Enumerable.Range(0, BinaryPrimitives.ReadUInt16LittleEndian(windows.AsSpan(16))).Select(i => BinaryPrimitives.ReadUInt32LittleEndian(windows.AsSpan(32 + 4 * i)))];
    }

    private byte FindExtension(string name) => Ask(Named(98, name))[9];

    /// <summary>
    /// The zero that Named passes as detail makes the server create an atom it doesn't know yet, so
    /// the answer is a usable number either way.
    /// </summary>
    private uint FindAtom(string name) => BinaryPrimitives.ReadUInt32LittleEndian(Ask(Named(16, name)).AsSpan(8));

    /// <summary>
    /// The text is filled up with zeros to a multiple of four: XTEST has 5 letters, takes 8 bytes
    /// and makes a request of 16.
    /// </summary>
    private static byte[] Named(byte code, string name)
    {
        var request = Request(code, 0, 8 + (name.Length + 3) / 4 * 4).Put(4, (uint)name.Length);
        Encoding.ASCII.GetBytes(name, request.AsSpan(8));
        return request;
    }

    private void UseMouse(byte what, byte button, int x, int y)
    {
        // The extension's request 2 fakes input. The delay at 8 stays zero, so it happens at once;
        // x and y share the number at 24.
        var request = Request(mouse, 2, 36).Put(12, root).Put(24, (uint)(x | (y << 16)));
        (request[4], request[5]) = (what, button);
        connection.Send(request);
    }

    /// <summary>Events and the errors of earlier requests may come before the answer.</summary>
    private byte[] Ask(byte[] request)
    {
        connection.Send(request);
        while (true)
        {
            var answer = Receive(32);
            // A first byte of 1 marks an answer, 0 an error and others an event. All begin with 32
            // bytes, and an answer says at 4 how many units of four bytes still follow.
            if (answer[0] == 1) return [.. answer, .. Receive(BinaryPrimitives.ReadInt32LittleEndian(answer.AsSpan(4)) * 4)];
        }
    }

    private byte[] Receive(int length)
    {
        var bytes = new byte[length];
        // A socket may deliver less than was asked for, so this goes on until all is there; zero
        // bytes mean that the server has closed.
        for (var got = 0; got < length;)
            got += connection.Receive(bytes, got, length - got, SocketFlags.None) is > 0 and var more ? more : throw new EndOfStreamException("The screen has gone.");
        return bytes;
    }
}

file static class Bytes
{
    /// <summary>
    /// Writes into the given array and returns that same array, so that calls can be chained.
    /// </summary>
    public static byte[] Put(this byte[] request, int at, uint value)
    {
        BinaryPrimitives.WriteUInt32LittleEndian(request.AsSpan(at), value);
        return request;
    }
}
