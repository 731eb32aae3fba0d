namespace Ostrelle.Rooms;

/// <summary>The way to a server in the same process. Tests can make it as bad as any line in the world.</summary>
public sealed class DirectRoute(RoomServer server) : IRoute
{
    private readonly Lock gate = new();
    private readonly Queue<(double Due, Action Deliver)> underWay = [];

    /// <summary>How long each message takes, either way.</summary>
    public TimeSpan Delay { get; set; }

    /// <summary>Nothing gets through any more, and nobody is told.</summary>
    public bool IsCut { get; set; }

    /// <summary>Nobody new gets through, and is told so.</summary>
    public bool IsRefused { get; set; }

    public ILine Open(Caller caller, Inbox inbox, string place = IRoute.Anywhere)
    {
        var line = new Line(this, inbox);
        if (IsRefused) inbox.Close("The connection was refused.");
        else Pass(() => line.Begin(server.ConnectAsync(caller, line)));
        return line;
    }

    /// <summary>Delivers what has been under way for long enough, and lets the server's time pass.</summary>
    public void Step()
    {
        while (TakeDue() is { } deliver) deliver();
        server.Step();
    }

    private Action? TakeDue()
    {
        lock (gate)
            return underWay.TryPeek(out var first) && first.Due <= server.Now ? underWay.Dequeue().Deliver : null;
    }

    private void Pass(Action deliver)
    {
        if (IsCut) return;
        lock (gate)
            if (Delay > TimeSpan.Zero || underWay.Count > 0)
            {
                underWay.Enqueue((server.Now + Delay.TotalSeconds, deliver));
                return;
            }
        deliver();
    }

    private sealed class Line(DirectRoute route, Inbox inbox) : ILine, IClientLine
    {
        private Task<Session>? session;

        /// <summary>Done when the server is through with the last message: it takes one after the other.</summary>
        private Task taken = Task.CompletedTask;

        public void Begin(Task<Session> connection) => taken = session = connection;

        public void Send(byte[] message) => route.Pass(() =>
        {
            if (session is not null) taken = taken.IsCompleted ? session.Result.ReceiveAsync(message) : BringAsync(message, after: taken);
        });

        public void Send(Packet packet) => route.Pass(() => inbox.Add(packet.Bytes));

        void ILine.Close()
        {
            inbox.Close("");
            route.Pass(() => _ = HangUpAsync());
        }

        void IClientLine.Close() => route.Pass(() => inbox.Close("The server has closed the connection."));

        public void Step() => route.Step();

        private async Task HangUpAsync()
        {
            if (session is not null) (await session).Close();
        }

        private async Task BringAsync(byte[] message, Task after)
        {
            await after;
            await session!.Result.ReceiveAsync(message);
        }
    }
}
