namespace Ostrelle.Game;

/// <summary>What the winner gets. It comes from the players: their fees fly into it, note by note.</summary>
public sealed class StakePot : Component
{
    private const int NotesPerPlayer = 6;

    /// <summary>Seconds that a note is under way.</summary>
    private const float FlightTime = 0.6f;

    /// <summary>Switched off; copies of it fly.</summary>
    public SceneObject _Note;

    /// <summary>Where they fly to.</summary>
    public Transform _Icon;
    [Clips("Take")] public Anim3D _TakeAnim;

    private readonly List<(Transform Note, Vector3 From, float Start)> flying = [];

    /// <param name="time">Seconds until the last note is there.</param>
    public void Collect(Transform player, float time)
    {
        if (flying.Count == 0) AudioController.PlaySFX(Sounds.CashLoop, loop: true);
        var from = Transform.ToLocal(player.Position);
        for (var i = 0; i < NotesPerPlayer; i++)
            flying.Add((Utilities.AddChild(Object, _Note).Transform, from, Clock.Time + i * (time - FlightTime) / (NotesPerPlayer - 1)));
    }

    /// <summary>What is still under way comes to nothing.</summary>
    protected override void OnSwitchedOff()
    {
        foreach (var (note, _, _) in flying) note.Object.Destroy();
        flying.Clear();
        AudioController.Stop(Sounds.CashLoop);
    }

    protected override void OnFrame()
    {
        for (var i = flying.Count - 1; i >= 0; i--)
        {
            var (note, from, start) = flying[i];
            var way = (Clock.Time - start) / FlightTime;
            if (way < 0) continue;
            note.Object.SetActive(true);
            note.LocalPosition = FindPlace(from, Math.Min(way, 1));
            if (way < 1) continue;
            note.Object.Destroy();
            flying.RemoveAt(i);
            _TakeAnim.Play("Take");
            if (flying.Count == 0) AudioController.Stop(Sounds.CashLoop);
        }
    }

    /// <summary>In a bow: first to the middle, then up.</summary>
    private Vector3 FindPlace(Vector3 from, float way)
    {
        var to = Transform.ToLocal(_Icon.Position);
        return new(Maths.Lerp(from.X, to.X, way * (2 - way)), Maths.Lerp(from.Y, to.Y, way * way), to.Z);
    }
}
