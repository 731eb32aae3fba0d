using System.Numerics;
using System.Text.Json;

namespace Ostrelle.Desktop;

/// <summary>
/// Says on the console what the player owns and what he can do now, with places on the desktop: so a test can play the
/// game with a real mouse, and needs to know neither its screens nor its lessons.
/// </summary>
internal sealed class Teller(GameWindow window)
{
    /// <summary>Each of its lines begins so; the rest is a <see cref="Situation"/>.</summary>
    public const string Opening = "Now: ";

    private const float SecondsBetweenLooks = 0.2f;

    private string told = "";
    private double nextLook;

    public void Follow()
    {
        if (Clock.PreciseRealTime < nextLook) return;
        nextLook = Clock.PreciseRealTime + SecondsBetweenLooks;
        var line = Opening + JsonSerializer.Serialize(Look());
        if (line != told) Console.WriteLine(line);
        told = line;
    }

    private Situation Look()
    {
        var state = Scenes.Current == "Main" && GraskFSM.pInstance ? GraskFSM.pInstance.current.name : Scenes.Current;
        var user = UserData.pLoggedIn ? UserData.pInstance : null;
        var owned = user is null ? "" : $"{user.HardCurrency} gold, {user.SoftCurrency} cash, {user.PlayerOwnedItems.Count} things";
        var buttons = Choices.FindButtons().Select(button => new Choice(button.Button.GetInChildren<Label>()?.Text ?? button.Button.Name, OnDesktop(button.Place)!));
        return new Situation(state, owned, OnDesktop(Choices.Lesson), OnDesktop(Choices.Ball), [.. buttons]);
    }

    private Place? OnDesktop(Vector2? pixel) => pixel is { } inPicture && window.ToDesktop(inPicture) is var (x, y) ? new Place(x, y) : null;
}

/// <param name="State">The state of the game, or the scene on the way there.</param>
/// <param name="Owned">Empty before the player is logged in.</param>
/// <param name="Lesson">Where a lesson wants a click.</param>
/// <param name="Ball">There if it may be kicked.</param>
internal sealed record Situation(string State, string Owned, Place? Lesson, Place? Ball, Choice[] Buttons);

/// <param name="Name">What stands on the button, if anything does.</param>
internal sealed record Choice(string Name, Place Place);

/// <summary>In pixels from the upper left corner.</summary>
internal sealed record Place(int X, int Y);
