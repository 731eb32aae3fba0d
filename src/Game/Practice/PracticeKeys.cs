/*
 * Maps keys to actions on the running round. One table, filled in OnWake, serves both OnFrame,
 * which runs the action of each pressed key, and the help text, so a new entry shows up in both.
 * Whatever alters how a shot is laid out goes through Change, while camera, throwing and slow
 * motion act on the present shot.
 */
namespace Ostrelle.Game;

/// <summary>The developers' keys on the practice pitch.</summary>
public sealed partial class PracticeKeys : Component
{
    private const float SlowMotion = 0.2f;

    /// <summary>Somebody wants to play against a rival.</summary>
    public static readonly Signal<PracticeRound> OnDuel = new();

    public PracticeRound round;
    public PracticeHud hud;

    private (Key Key, string Does, Action Do)[] keys;

    /// <summary>
    /// The actions read round and hud only when a key is pressed, so both may be assigned after
    /// this has run.
    /// </summary>
    protected override void OnWake() => keys =
    [
        (Key.H, "these keys", ToggleHelp),
        (Key.B, "a minute against a bot", () => OnDuel.Raise(round)),
        (Key.R, "the same shot again", () => round.Repeat()),
        (Key.N, "the next shot", () => round.Next()),
        (Key.W, "wall on or off", () => Change(() => round.hasWall = !round.hasWall)),
        (Key.M, "a team-mate in the wall's way, or none", () => Change(() => round.hasMate = !round.hasMate)),
        (Key.G, "a pattern to trace first, or none", () => Change(() => round.hasGesture = !round.hasGesture)),
        (Key.P, "places of the next city", () => Change(ChooseCity)),
        (Key.C, "the next camera", ChangeView),
        (Key.T, "throw balls with the mouse, or stop", ToggleThrowing),
        (Key.S, "slow motion", () => Clock.Scale = Clock.Scale < 1 ? 1 : SlowMotion),
    ];

    protected override void OnFrame()
    {
        foreach (var (key, _, act) in keys)
            if (Input.WasPressed(key)) act();
        // Counts on the digit keys following one another in Key, from D0 to D9.
        for (var level = 0; level <= 9; level++)
            if (Input.WasPressed(Key.D0 + level)) SetDifficulty(level);
    }

    /// <summary>
    /// The time scale is global and would otherwise stay slow after leaving the pitch.
    /// </summary>
    protected override void OnRemoved() => Clock.Scale = 1;

    private void SetDifficulty(int level) => Change(() => round.difficulty = level);

    /// <summary>
    /// The change comes first, so that the shot made by Next already has it.
    /// </summary>
    private void Change(Action change)
    {
        change();
        round.Next();
    }

    /// <summary>
    /// Digits and Esc aren't in the table, so their lines are added by hand.
    /// </summary>
    private void ToggleHelp() =>
        hud.ToggleHelp(string.Join('\n', keys.Select(k => $"{k.Key}  {k.Does}").Append("0-9  difficulty, 0 without a keeper").Append("Esc  leave")));
}
