/*
 * Gives its subclasses a game that talks to a running web service with a database file of its own,
 * so that they can compare what the player has with what the service has stored. xUnit awaits
 * InitializeAsync before a test and DisposeAsync after it, and Play needs the service's address
 * from the first. The helpers act in the game, wait in real time and then read or write the
 * database directly.
 */
using Ostrelle.Backend;
using Ostrelle.Backend.Storage;

namespace Ostrelle.Game.Tests;

/// <summary>Plays with a real web service and looks at what it keeps.</summary>
public abstract class KeptProgressTest : FlowTest, IAsyncLifetime
{
    private static readonly HttpClient http = new();

    private protected GameService Service { get; private set; }

    /// <summary>Which of two profiles is the player's; none while he isn't asked.</summary>
    protected static ProfileChoice Question => Scenes.FindFirst<ProfileChoice>() is { isInteractive: true } screen ? screen : null;

    private string DatabaseFile => Path.Combine(Folder, "service.db");

    /// <summary>
    /// The service gets the secret key that the game has in its settings, so both sides work with
    /// the same one.
    /// </summary>
    public async Task InitializeAsync() => Service = await GameService.StartAsync(
        new ServiceOptions { Secret = ProductSettings.pInstance._SecretKey, Database = DatabaseFile });

    public async Task DisposeAsync() => await Service.DisposeAsync();

    /// <summary>Starts the game, anew if it is running, and waits for the menu.</summary>
    protected void Play(Action prepare = null)
    {
        Launch(Service.Address, prepare);
        PlayInRealTimeUntil(() => IsAtMenu);
    }

    protected void Earn(int gold)
    {
        UserData.pInstance.AddHardCurrency(gold);
        // Read after the gold was added, so the wait ends only when the service has stored the new
        // total.
        var balance = UserData.pInstance.HardCurrency;
        PlayInRealTimeUntil(() => Kept().HardCurrency == balance);
    }

    protected void PlayForASecond()
    {
        var end = DateTime.UtcNow.AddSeconds(1);
        PlayInRealTimeUntil(() => DateTime.UtcNow > end);
    }

    protected void Connect(bool succeeds = true)
    {
        // Null means that no answer has come yet, which keeps a refusal (false) apart from
        // silence.
        bool? outcome = null;
        FacebookManager.Login(result => outcome = result);
        PlayInRealTimeUntil(static () => Scenes.FindFirst<SocialDialog>() is { isInteractive: true });
        Scenes.FindFirst<SocialDialog>().Confirm();
        PlayInRealTimeUntil(() => outcome is not null);
        Assert.Equal(succeeds, outcome);
    }

    /// <summary>What the service keeps for the player.</summary>
    protected UserData Kept() => Json.Read<UserData>(Read("SELECT profile FROM accounts WHERE id = $0", UserData.GetPlayerID()));

    private protected string Read(string query, params object[] values)
    {
        using var database = new Database(DatabaseFile);
        return database.Read<string>(query, values);
    }

    private protected void Write(string statement, params object[] values)
    {
        using var database = new Database(DatabaseFile);
        database.WriteAsync(statement, values).Wait();
    }

    protected static void DamageProfile()
    {
        var text = Preferences.GetText(UserData.SaveKey);
        // Half of a JSON object lacks its closing brace, so the saved text can't be parsed any
        // more.
        Preferences.Set(UserData.SaveKey, text[..(text.Length / 2)]);
    }

    /// <summary>The service hears the call, the game never hears the answer.</summary>
    protected static TransferReply LoseAnswer(TransferRequest call)
    {
        using var request = new HttpRequestMessage(new HttpMethod(call.Method), call.Address) { Content = new ByteArrayContent(call.Body) };
        foreach (var (name, value) in call.Headers)
            if (!request.Headers.TryAddWithoutValidation(name, value)) request.Content.Headers.TryAddWithoutValidation(name, value);
        using var reply = http.Send(request);
        // The call must have taken effect before the game is told that it failed.
        Assert.True(reply.IsSuccessStatusCode);
        return TransferReply.Failure("lost");
    }
}
