using System.Reflection;
using System.Runtime.CompilerServices;
using System.Runtime.Loader;
using Ostrelle.Engine.Tests;
using Ostrelle.Rooms;

namespace Ostrelle.Game.Tests;

/// <summary>
/// One of several whole games in this process. Each has the game's classes, and so their state, for itself: the code that a
/// test hands to <see cref="Do"/> runs among them. What it captures and returns must be of types that all share: those of
/// .NET and of Ostrelle.Rooms.
/// </summary>
internal sealed class GameClient
{
    private static readonly Assembly own = typeof(GameClient).Assembly;

    /// <summary>They are made once, for that takes time, and begin anew with each test.</summary>
    [Lasting] private static readonly List<GameClient> made = [];

    private readonly Context context;
    private readonly string folder;

    private GameClient(string name)
    {
        context = new Context(name);
        var folderOfOthers = Environment.CurrentDirectory;
        Do(static () => { });
        (folder, Environment.CurrentDirectory) = (Environment.CurrentDirectory, folderOfOthers);
    }

    /// <summary>This client's line to the server, with all that can go wrong on it.</summary>
    public DirectRoute Line { get; private set; }

    public static GameClient Start(int index, RoomServer server, TimeProvider clock)
    {
        while (made.Count <= index) made.Add(new GameClient("player" + (made.Count + 1)));
        var (client, name) = (made[index], "player" + (index + 1));
        client.Do(() =>
        {
            CleanEngine.Reset();
            Log.ToConsole = false;
            Clock.Device = clock;
            Preferences.Set(GameConfig.Guestkey, name);
            UserData.Load();
            (PlayerIOManager.UserData.BuddyCode, PlayerIOManager.UserData.PlayerName) = (name, name);
        });
        client.Turn(server);
        return client;
    }

    /// <summary>From now on that is the server that the client reaches.</summary>
    public void Turn(RoomServer server)
    {
        var line = Line = new DirectRoute(server);
        Do(() => RoomNetwork.Route = line);
    }

    public void Do(Action action) => Run(action, []);

    public T Do<T>(Func<T> question) => (T)Run(question, []);

    /// <summary>One frame.</summary>
    public void Step(float delta) => Do(() => FrameLoop.Step(delta));

    /// <summary>Finds the copy of the lambda in this client's classes and gives it what the original has captured.</summary>
    private object Run(Delegate code, object[] arguments)
    {
        var folderOfOthers = Environment.CurrentDirectory;
        if (folder is not null) Environment.CurrentDirectory = folder;
        try
        {
            var method = (MethodInfo)context.Tests.ManifestModule.ResolveMethod(code.Method.MetadataToken)!;
            var target = RuntimeHelpers.GetUninitializedObject(method.DeclaringType!);
            foreach (var field in code.Target!.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public))
                method.DeclaringType.GetField(field.Name)!.SetValue(target, field.GetValue(code.Target));
            return method.Invoke(target, BindingFlags.DoNotWrapExceptions, null, arguments, null);
        }
        finally
        {
            if (folder is not null) Environment.CurrentDirectory = folderOfOthers;
        }
    }

    /// <summary>Has the engine, the game and these tests once more.</summary>
    private sealed class Context(string name) : AssemblyLoadContext(name)
    {
        private static readonly string[] copied = ["Ostrelle.Engine", "Ostrelle.Game", own.GetName().Name];

        public Assembly Tests => field ??= LoadFromAssemblyPath(own.Location);

        protected override Assembly Load(AssemblyName name) =>
            copied.Contains(name.Name) ? LoadFromAssemblyPath(Path.Combine(Path.GetDirectoryName(own.Location)!, name.Name + ".dll")) : null;
    }
}
