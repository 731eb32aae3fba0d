using System.Globalization;
using Microsoft.Extensions.Configuration;
using Microsoft.Extensions.Configuration.EnvironmentVariables;

namespace Ostrelle.Backend;

/// <summary>
/// What an operator has set: on the command line (--Country …), else in the environment (OSTRELLE_Country), else in
/// appsettings.json. Nothing that he has written is passed over in silence.
/// </summary>
internal sealed class Settings
{
    private const string File = "appsettings.json";
    private const int ShortestPassword = 20;

    /// <summary>What the environment has for the game and for tests: OSTRELLE_START and so on.</summary>
    private static readonly string[] games = ["START", "TEST_QUEUE"];

    private readonly IConfigurationRoot written;
    private readonly SortedSet<string> known = new(StringComparer.OrdinalIgnoreCase);

    public Settings(string[] arguments)
    {
        for (var i = 0; i < arguments.Length; i++)
        {
            var argument = arguments[i];
            if (!argument.Contains('=') && (!argument.StartsWith("--", StringComparison.Ordinal) || ++i == arguments.Length))
                throw new SettingException($"'{argument}' says nothing: settings are written as --Name value.");
        }
        try
        {
            written = new ConfigurationBuilder().AddJsonFile(Path.GetFullPath(File), optional: true).AddEnvironmentVariables("OSTRELLE_").AddCommandLine(arguments).Build();
        }
        catch (Exception e) when (e is InvalidDataException or FormatException)
        {
            throw new SettingException($"The settings can't be read: {e.Message} {e.InnerException?.GetBaseException().Message}");
        }
    }

    public string? Text(string name)
    {
        known.Add(name);
        return written[name];
    }

    /// <summary>Empty if there is none. Whoever guesses one may act for any player, and the log doesn't repeat it.</summary>
    public string Password(string name)
    {
        var text = Text(name) ?? "";
        return text.Length is 0 or >= ShortestPassword ? text : throw new SettingException($"{name} needs at least {ShortestPassword} characters.");
    }

    /// <param name="expected">What to write there.</param>
    /// <returns>The default if nothing is set.</returns>
    public T Read<T>(string name, string expected, Func<string, T> read, T otherwise)
    {
        if (Text(name) is not { } text) return otherwise;
        try
        {
            return read(text);
        }
        catch (Exception e) when (e is FormatException or OverflowException or IOException or System.Xml.XmlException)
        {
            throw new SettingException($"{name} is '{text}', but has to be {expected}.");
        }
    }

    /// <param name="least">0 where that has a meaning of its own.</param>
    public int Count(string name, int otherwise, int least = 1) => Read(name, $"a whole number from {least} on", text =>
    {
        var count = int.Parse(text, NumberStyles.None, CultureInfo.InvariantCulture);
        return count >= least ? count : throw new FormatException();
    }, otherwise);

    /// <summary>Call it after all have been read. Whole sections are another program's.</summary>
    public void RefuseOthers()
    {
        foreach (var source in written.Providers)
            foreach (var name in source.GetChildKeys([], null).Distinct())
            {
                var (isKnown, isGames) = (known.Contains(name), source is EnvironmentVariablesConfigurationProvider && games.Contains(name));
                if (isKnown && source.GetChildKeys([], name).Any()) throw new SettingException($"{name} holds a list, but has to be one text, with commas if there are several.");
                if (!isKnown && !isGames && source.TryGet(name, out _)) throw new SettingException($"There is no setting '{name}', only {string.Join(", ", known)}.");
            }
    }
}

/// <summary>A mistake of the operator, told in one line.</summary>
public sealed class SettingException(string message) : Exception(message);
