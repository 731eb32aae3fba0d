namespace Ostrelle.Game;

/// <summary>
/// The player from head to foot, among the widgets of a page that tells how he has done. Another screen may show his own figure at the
/// same time, so this is a second one.
/// </summary>
public sealed class WholePlayer : BaseBehaviour
{
    /// <summary>What he does there.</summary>
    public PositionMode _Mode = PositionMode.PostChallenge;

    /// <summary>Against his usual one. Raised arms need room below a title.</summary>
    public float _Size = 1;

    /// <summary>What he lifts, if he has won one.</summary>
    [Optional] public SceneObject _Cup;

    /// <summary>One page may come while another one goes.</summary>
    private readonly string name = Guid.NewGuid().ToString();

    /// <summary>Each time anew: the page may come again, and he may wear something else by then.</summary>
    protected override void OnSwitchedOn()
    {
        if (ChallengerMannequin.HasInstance()) ChallengerMannequin.Instance.Dress(name, UserData.pInstance, Stand);
    }

    protected override void OnSwitchedOff()
    {
        if (ChallengerMannequin.HasInstance()) ChallengerMannequin.Instance.RemoveChallenger(name);
    }

    private void Stand(PrototypeChallenger figure)
    {
        figure.Object.SetParent(Object, keepWorldPose: false);
        (figure.Transform.LocalPosition, figure.Transform.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        figure.Transform.LocalScale = new Vector3(_Size);
        // Others may kneel or squat: he stands, for cards hide him from the waist on.
        figure.Number = 0;
        if (_Cup) figure.Hold(_Cup);
        figure.SetPositionMode(_Mode);
    }
}
