namespace Ostrelle.Desktop.Tests;

/// <summary>The program as people start it: window, mouse, its own web service, and what it keeps.</summary>
public sealed class PlayedGameTests : IDisposable
{
    private readonly string player = Directory.CreateTempSubdirectory("ostrelle-played-").FullName;

    public void Dispose() => Directory.Delete(player, recursive: true);

    [ScreenFact]
    public void A_new_player_scores_comes_to_the_menu_and_finds_what_he_has_won_at_the_next_start()
    {
        using var screen = new VirtualScreen();
        using (var game = new PlayedGame(screen, player))
        {
            game.PlayUntil(static now => now.Owned.Length > 0, "his things");
            // The first match loads, and begins though nobody looks.
            screen.Minimise(true);
            game.PlayUntil(static now => now.Ball is not null, "the first ball");
            screen.Minimise(false);
            game.PlayUntil(static now => now.Owned.Length > 0 && now.State != "Home", "the end of the first lessons");
            game.Close();
        }

        string won;
        using (var game = new PlayedGame(screen, player))
        {
            game.PlayUntil(static now => now.State == "MainMenu", "the menu");
            var owned = game.Now.Owned;
            game.PlayUntil(now => now.Owned != owned, "his first bag");
            won = game.Now.Owned;
            Assert.Equal(0, PlayedGame.StartAgain(screen, player));
            game.CloseTerminal();
        }

        using (var game = new PlayedGame(screen, player))
        {
            game.PlayUntil(static now => now.Owned.Length > 0, "his things");
            Assert.Equal(won, game.Now.Owned);
            game.Close();
        }

        // A picture needs nobody who logs him in.
        Assert.Equal(0, PlayedGame.StartAgain(screen, player, "--state", "Locker Room", "--png", Path.Combine(player, "room.png")));
    }
}

/// <summary>Needs a screen of its own, which only Linux can give, and only with Xvfb.</summary>
[AttributeUsage(AttributeTargets.Method)]
internal sealed class ScreenFactAttribute : FactAttribute
{
    public ScreenFactAttribute()
    {
        if (!VirtualScreen.IsAvailable) Skip = "There is no Xvfb.";
    }
}
