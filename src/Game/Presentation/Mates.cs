namespace Ostrelle.Game;

/// <summary>Two of the player's team, who come running when there is something to cheer.</summary>
public sealed class Mates : Component
{
    private const string Template = "cutscenes.gpak/Mate";

    /// <summary>Beside the one they run to, seen from him.</summary>
    private static readonly Vector3[] places = [new(-0.74f, 0, -0.3f), new(0.74f, 0, -0.26f)];

    private readonly List<CutSceneAvatar> men = [];
    private Transform awaited;

    public int Count => men.Count;

    /// <summary>They come from behind him, at once or as soon as they have been loaded.</summary>
    public void JoinIn(Transform hero)
    {
        awaited = men.Count == 0 ? hero : null;
        for (var i = 0; i < men.Count; i++)
            Join(i, hero.ToWorld(places[i]), hero.Rotation * Maths.FromEuler(0, places[i].X * -30, 0));
    }

    public void Join(int number, Vector3 place, Quaternion rotation)
    {
        var man = men[number];
        man.Object.SetActive(true);
        man.Initialize(Mannequin.HasInstance() ? Mannequin.Instance.GetOutfitData() : null);
        man.ShowBall(false);
        man.Transform.SetWorldPose(place, rotation);
        ShotReactions.Play(man._Animation, "GoalJoin", number == 0 ? "Win_Loop" : "WinKnees_Loop");
        Footballer.Shape(man.Object, "Joy", 100);
    }

    public void Leave()
    {
        awaited = null;
        foreach (var man in men) man.Object.SetActive(false);
    }

    protected override void OnWake() => ResourceManager.Load<SceneObject>(Template, HandleOnLoaded);

    private void HandleOnLoaded(SceneObject template)
    {
        if (!template || IsDestroyed) return;
        foreach (var _ in places)
        {
            var man = template.Clone(Object);
            man.SetActive(false);
            men.Add(man.Get<CutSceneAvatar>());
        }
        if (awaited) JoinIn(awaited);
    }
}
