using SDL;

namespace Ostrelle.Engine;

/// <summary>The desktop's clipboard and opener of addresses, and the window's place on it.</summary>
internal sealed unsafe class WindowHost(SDL_Window* window, WindowPlace place) : Host
{
    public override string Clipboard
    {
        get => SDL3.SDL_GetClipboardText() ?? "";
        set => SDL3.SDL_SetClipboardText(value);
    }

    public override bool FillsScreen
    {
        get => place.FillsScreen;
        set => place.FillsScreen = value;
    }

    public override void Tell(string text)
    {
        base.Tell(text);
        MessageBox.Show(SDL3.SDL_GetWindowTitle(window) ?? "", text, window);
    }

    public override void Open(string address) => OpenWithSystem(address);
}
