/*
 * Checks how a wanted window rectangle is fitted onto the monitors, and that the choice of full
 * screen reaches the preferences file. The first test is pure arithmetic on two fixed rectangles.
 * The second starts SDL and points the static Preferences.File at a temporary folder, so it has to
 * undo both in its finally block.
 */
using SDL;
using static SDL.SDL3;

namespace Ostrelle.Engine.Tests;

public sealed class WindowPlaceTests : EngineTest
{
    /// <summary>Beside a large monitor, with a bar at its top, stands a small one.</summary>
    private static readonly SDL_Rect[] monitors = [new() { x = 0, y = 30, w = 1920, h = 1050 }, new() { x = 1920, y = 0, w = 1280, h = 800 }];

    /// <summary>
    /// The second row stays across both monitors because together they show all of it. The third
    /// reaches down to 300 + 700 = 1000, below the small monitor's 800; its middle (2000, 650) lies
    /// there, so it moves to x 1920 and y 800 - 700 = 100.
    /// </summary>
    [Theory]
    [InlineData("100 100 1280 720", "100 100 1280 720")]
    [InlineData("1500 50 1000 700", "1500 50 1000 700")]
    [InlineData("1500 300 1000 700", "1920 100 1000 700")]
    [InlineData("-50 10 1280 720", "0 30 1280 720")]
    [InlineData("2500 300 1200 700", "2000 100 1200 700")]
    [InlineData("0 30 2560 1400", "0 30 1920 1050")]
    [InlineData("5000 -900 800 600", "2400 0 800 600")]
    public void A_window_comes_to_lie_where_all_of_it_can_be_seen(string place, string expected)
    {
        var at = Array.ConvertAll(place.Split(' '), int.Parse);
        var fitting = WindowPlace.Fit(new SDL_Rect { x = at[0], y = at[1], w = at[2], h = at[3] }, monitors);
        Assert.Equal(expected, $"{fitting.x} {fitting.y} {fitting.w} {fitting.h}");
    }

    /// <summary>Nothing else may come that saves it.</summary>
    [Fact]
    public unsafe void A_window_that_fills_the_screen_is_on_the_disk_at_once()
    {
        // The hint must come before SDL_Init, which picks the driver; the dummy one needs no
        // display.
        SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "dummy"u8);
        Assert.True(SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO));
        var folder = Directory.CreateTempSubdirectory("ostrelle").FullName;
        var file = Preferences.File = Path.Combine(folder, "preferences.json");
        try
        {
            var place = new WindowPlace(SDL_CreateWindow("", 100, 100, 0));
            place.FillsScreen = true;
            Preferences.WriteIfWanted();
            // The file may appear a little later, hence the wait of up to five seconds.
            Assert.True(SpinWait.SpinUntil(() => File.Exists(file) && File.ReadAllText(file).Contains("\"FullScreen\": 1", StringComparison.Ordinal), 5000));
        }
        finally
        {
            Preferences.File = null;
            SDL_Quit();
            Directory.Delete(folder, true);
        }
    }
}
