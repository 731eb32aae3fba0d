using Raylib_cs;

namespace Ostrelle.Engine;

/// <summary>The desktop's clipboard and opener of addresses.</summary>
internal sealed class WindowHost : Host
{
    public override string Clipboard
    {
        get => Raylib.GetClipboardText_() ?? "";
        set => Raylib.SetClipboardText(value);
    }

    public override void Open(string address) => OpenWithSystem(address);
}
