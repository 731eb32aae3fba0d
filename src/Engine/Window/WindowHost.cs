using SDL;

namespace Ostrelle.Engine;

/// <summary>The desktop's clipboard, opener of addresses and list of windows, and the window's place on it.</summary>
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

    public override void CallPlayer() => SDL3.SDL_FlashWindow(window, SDL_FlashOperation.SDL_FLASH_UNTIL_FOCUSED);

    public override void Open(string address) => OpenWithSystem(address);
}
