namespace Ostrelle.Game;

/// <summary>Tips and facts for when the player has to wait.</summary>
public sealed class TriviaManager : Singleton<TriviaManager>
{
    public string[] tipArray = [];
    public string[] factArray = [];

    /// <summary>Shows the same one each time; -1 for any.</summary>
    public int forcedIndex = -1;

    /// <summary>One at random; empty if there are none.</summary>
    public Trivia GetTrivia()
    {
        var keys = GetLocalizedStrings();
        if (keys.Length == 0) return default;
        var index = forcedIndex >= 0 && forcedIndex < keys.Length ? forcedIndex : Chance.Range(0, keys.Length);
        return new Trivia(Localization.Get(index < tipArray.Length ? "TIP:" : "FACT:"), Localization.Get(keys[index]));
    }

    /// <summary>The keys of the tips and then of the facts, as they stand.</summary>
    public string[] GetLocalizedStrings() => [.. tipArray, .. factArray];

    protected override void OnWake() => RegisterSingleton(this);
}

/// <summary>What kind of trivia, and the text, both in the player's language.</summary>
public readonly record struct Trivia(string type, string text);
