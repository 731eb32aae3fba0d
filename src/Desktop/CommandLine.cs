using System.Globalization;

namespace Ostrelle.Desktop;

/// <summary>What the player or a developer asked for.</summary>
internal sealed record CommandLine
{
    public static readonly string Usage = $"""
        Usage: {Program} [--practice | --level N | --state NAME] [--player FOLDER] [--offline | --service URL] [--size WxH] [--png FILE [--seconds T]]
               {Program} --scene NAME | --screen NAME ...
          --practice     go straight to the practice pitch, where H lists the developers' keys
          --level N      go straight into a level of the career; for a picture it plays itself, and the time counts from there
          --state NAME   go straight from the menu into this state of the game, such as "Blitz Pre Match"; a wrong name lists them all
          --player FOLDER
                         play as the player whose data lies there: two games on one machine need two. Without it, only the game itself
                         goes on with your own progress; --practice, --level, --state, --scene, --screen and --png leave it alone
          --offline      play without any web service
          --service URL  use this web service instead of the game's own
          --scene NAME   start in this scene; a wrong name lists them all
          --screen NAME  show one screen by itself with sample values, such as "mainmenu/Panel - Settings"
          --language L   show texts in this language, such as "Deutsch"
          --clip "A B"   the clips that the scene "clips" shows
          --tell         say on the console what can be pressed, and where: for tests with a real mouse
          --fps N        at most so many frames a second, as on a slow machine
          --size WxH     size of the picture in pixels
          --png FILE     draw without a window, write one picture and end; several moments become a film if the name ends in .webp
          --pointer X,Y  where the mouse points in the picture, in pixels from its upper left corner
          --seconds T    game time that passes before the picture is taken (default 1); 1-3x8 takes eight moments in one picture
        """;

    /// <summary>Developers start the game by a script.</summary>
    private static string Program => Path.GetFileNameWithoutExtension(Environment.ProcessPath) == "dotnet" ? "./play" : "Ostrelle";

    /// <summary>The game itself in its window, and no picture or scene that a developer wants to see.</summary>
    public bool IsPlayed => Scene is null && Png is null;

    /// <summary>None leaves the folder to this class.</summary>
    private string? Player { get; init; }

    /// <summary>None leaves the choice to <see cref="ChooseLanguage"/>.</summary>
    private string? Language { get; init; }

    /// <summary>As players start it.</summary>
    private bool IsOwnGame => IsPlayed && Player is null && Level == 0 && State.Length == 0 && !IsPractice;

    public bool IsPractice { get; private init; }

    /// <summary>Counted from 1; 0 begins with the menu.</summary>
    public int Level { get; private init; }

    /// <summary>Empty begins with the menu.</summary>
    public string State { get; private init; } = "";

    public bool IsOffline { get; private init; }

    /// <summary>
    /// Where the data lies that this run goes on with. What developers look at gives levels and cash away: that stays out of their own. It lies
    /// beside it, for a folder for temporary files may belong to all users of the machine.
    /// </summary>
    public string Folder =>
        Player ?? (IsOwnGame ? UserFolder.Default : Path.Combine(Path.GetDirectoryName(UserFolder.Default)!, IsPlayed ? "ostrelle-developer" : "ostrelle-pictures"));

    /// <summary>None leaves the choice to the product's settings.</summary>
    public string? Service { get; private init; }

    /// <summary>None is the game itself.</summary>
    public string? Scene { get; private init; }

    public string? Screen { get; private init; }

    public string Clips { get; private init; } = "Walk";

    public string? Png { get; private init; }

    /// <summary>In pixels from the upper left corner; none leaves the pointer away.</summary>
    public (float X, float Y)? Pointer { get; private init; }

    public float Seconds { get; private init; } = 1;

    /// <summary>When the first of several moments is taken; the last one is at <see cref="Seconds"/>.</summary>
    public float Start { get; private init; }

    public int Moments { get; private init; } = 1;

    /// <summary>A cap for trying out what slow machines do; 0 leaves it to the game.</summary>
    public int FrameRate { get; private init; }

    /// <summary>0 leaves the choice to the window.</summary>
    public int Width { get; private init; }

    public int Height { get; private init; }

    public bool Tells { get; private init; }

    public bool WantsHelp { get; private init; }

    public string? Error { get; private init; }

    /// <summary>A player's own choice counts before that of his system, if there are texts in it. What developers look at is the same on every machine.</summary>
    /// <param name="chosen">As the folder keeps it; empty if it has none yet.</param>
    /// <returns>Empty, or a language without texts, leaves it to the game.</returns>
    public string ChooseLanguage(string chosen) =>
        Language ?? (IsOwnGame && !ProgramTexts.Has(chosen) ? ProgramTexts.SystemLanguage : IsOwnGame || Player is not null ? chosen : "");

    public static CommandLine Parse(string[] arguments)
    {
        if (arguments is ["--help" or "-h", ..]) return new CommandLine { WantsHelp = true };
        var line = new CommandLine();
        for (var i = 0; i < arguments.Length; i += 2)
        {
            if (arguments[i] is "--offline" or "--practice" or "--tell")
            {
                line = arguments[i] switch
                {
                    "--offline" => line with { IsOffline = true },
                    "--practice" => line with { IsPractice = true },
                    _ => line with { Tells = true },
                };
                i--;
                continue;
            }
            var value = i + 1 < arguments.Length ? arguments[i + 1] : "";
            if (value.Length == 0) return line with { Error = $"'{arguments[i]}' needs a value." };
            switch (arguments[i])
            {
                case "--service" when Transfer.IsWeb(value): line = line with { Service = value }; break;
                case "--player": line = line with { Player = Path.GetFullPath(value) }; break;
                case "--level" when int.TryParse(value, out var level) && level > 0: line = line with { Level = level }; break;
                case "--fps" when int.TryParse(value, out var rate) && rate > 0: line = line with { FrameRate = rate }; break;
                case "--state": line = line with { State = value }; break;
                case "--scene": line = line with { Scene = value }; break;
                case "--screen": line = line with { Scene = "screen", Screen = value }; break;
                case "--language": line = line with { Language = value }; break;
                case "--clip": line = line with { Clips = value }; break;
                case "--png": line = line with { Png = Path.GetFullPath(value) }; break;
                case "--pointer" when value.Split(',') is [var left, var top]
                    && float.TryParse(left, CultureInfo.InvariantCulture, out var x) && float.TryParse(top, CultureInfo.InvariantCulture, out var y):
                    line = line with { Pointer = (x, y) };
                    break;
                case "--seconds" when float.TryParse(value, CultureInfo.InvariantCulture, out var seconds):
                    line = line with { Seconds = seconds };
                    break;
                case "--seconds" when value.Split('-', 'x') is [var from, var to, var moments]
                    && float.TryParse(from, CultureInfo.InvariantCulture, out var start) && float.TryParse(to, CultureInfo.InvariantCulture, out var end)
                    && int.TryParse(moments, out var count) && count > 1 && end > start:
                    line = line with { Start = start, Seconds = end, Moments = count };
                    break;
                case "--size" when value.Split('x') is [var w, var h] && int.TryParse(w, out var width) && int.TryParse(h, out var height) && width > 0 && height > 0:
                    line = line with { Width = width, Height = height };
                    break;
                default: return line with { Error = $"Can't make sense of '{arguments[i]} {value}'." };
            }
        }
        return line.Png is not null && line.Width == 0 ? line with { Width = 720, Height = 1280 } : line;
    }
}
