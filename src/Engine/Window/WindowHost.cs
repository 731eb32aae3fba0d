using SDL;

namespace Ostrelle.Engine;

/// <summary>The desktop's clipboard and opener of addresses.</summary>
internal sealed class WindowHost : Host
{
    public override string Clipboard
    {
        get => SDL3.SDL_GetClipboardText() ?? "";
        set => SDL3.SDL_SetClipboardText(value);
    }

    public override void Open(string address) => OpenWithSystem(address);
}
