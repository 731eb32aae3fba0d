/*
 * Gives each test a running service, a temporary folder and a clock that moves only when the test
 * sets it. The test framework calls InitializeAsync before a test and DisposeAsync after it, and
 * Address needs the service that the first of them starts. Post and Get go through Send, and
 * return the reply as JSON without looking at its status.
 */
using System.Text.Json.Nodes;

namespace Ostrelle.Backend.Tests;

/// <summary>Runs a service with a database of its own and calls it as the game does.</summary>
public abstract class ServiceTest : IAsyncLifetime
{
    protected const string Secret = "test secret";
    protected const string ScrambleKey = "k3y";
    protected const string AwardPath = "0123456789abcdef0123456789abcdef";
    protected const string OperatorKey = "the operator's key";

    protected string Folder { get; } = Directory.CreateTempSubdirectory("ostrelle").FullName;
    private GameService service = null!;

    protected HttpClient Http { get; } = new();

    protected FixedClock Clock { get; } = new() { Now = new DateTimeOffset(2026, 12, 20, 10, 0, 0, TimeSpan.Zero) };

    /// <summary>
    /// Read anew at each start; a subclass can change single values using "with". The paths lie in
    /// Folder, so a restart finds the same database.
    /// </summary>
    protected virtual ServiceOptions Options => new()
    {
        Secret = Secret, ScrambleKey = ScrambleKey, Database = Path.Combine(Folder, "test.db"), Country = "IN", AwardPath = AwardPath,
        OperatorKey = OperatorKey, Notice = Path.Combine(Folder, "notice.xml"), LargestBody = 100_000, HasRivals = false,
        RequestsPerPlayer = 0, RequestsPerAddress = 0, NewPlayersPerAddress = 0,
    };

    /// <summary>The smallest that there is.</summary>
    protected static byte[] Picture { get; } = Convert.FromBase64String("iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAIAAACQd1PeAAAADElEQVR4nGNgYGAAAAAEAAH2FzhVAAAAAElFTkSuQmCC");

    protected string Address => service.Address;

    public async Task InitializeAsync() => service = await GameService.StartAsync(Options, Clock, database: TestDatabase.Open(Options.Database));

    public async Task DisposeAsync()
    {
        // The service goes first, because its database file lies in the folder that is deleted
        // next.
        await service.DisposeAsync();
        Directory.Delete(Folder, recursive: true);
    }

    protected async Task RestartAsync()
    {
        // Folder and Clock live on, but Address must be read again afterwards, since it is the new
        // service's.
        await service.DisposeAsync();
        await InitializeAsync();
    }

    protected async Task<JsonNode> Post(string path, string caller, string data = "{}", string secret = Secret, string? key = null)
    {
        using var reply = await Send(HttpMethod.Post, path, caller, data, secret, key);
        return JsonNode.Parse(await reply.Content.ReadAsStringAsync())!;
    }

    protected async Task<JsonNode> Get(string path, string caller, string? key = null)
    {
        using var reply = await Send(HttpMethod.Get, path, caller, null, Secret, key);
        return JsonNode.Parse(await reply.Content.ReadAsStringAsync())!;
    }

    protected async Task<HttpResponseMessage> Send(HttpMethod method, string path, string caller, string? data, string secret, string? key = null, string? address = null)
    {
        // The request may be disposed before the reply is read, as SendAsync has buffered the body
        // by then. The reply is the caller's to dispose.
        using var request = GameRequest.Make((address ?? Address) + path, caller, data, secret, key);
        request.Method = method;
        return await Http.SendAsync(request);
    }

    protected sealed class FixedClock : TimeProvider
    {
        public DateTimeOffset Now { get; set; }

        /// <summary>How much sooner a time limit ends than it says.</summary>
        public int Haste { get; set; } = 1;

        public override DateTimeOffset GetUtcNow() => Now;

        /// <summary>
        /// With a Haste of 10, a limit of 30 seconds ends after 3. These are real timers, so moving
        /// Now sets none of them off.
        /// </summary>
        public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period) => base.CreateTimer(callback, state, dueTime / Haste, period);
    }
}
