namespace Ostrelle.Game;

/// <summary>Knows how far each kind of shot would let the camera turn. Fingers never turn it: they aim.</summary>
public sealed class FieldCamSwipeRecognizer : DragRecognizer
{
    public List<KickAngleData> _KickAngleData = [];

    private FieldCameraController mCamController;

    /// <summary>The headings between which the present shot would let the camera turn.</summary>
    [Runtime] public float mAnglepY;
    [Runtime] public float mAnglenY;
    [Runtime] public bool mSwipesAccepting = true;

    public void Init(ScenarioData inData)
    {
        if (!mCamController) mCamController = GetInChildren<FieldCameraController>();
        if (!inData || _KickAngleData.Find(data => data._KickType == inData.kickType) is not { } angle) return;
        var yaw = mCamController.transform.Euler.Y;
        (mAnglepY, mAnglenY) = (yaw + angle._RotationAngleAmount, yaw - angle._RotationAngleAmount);
    }

    protected override void OnBegin() => ScenarioLogic.OnAcceptingSwipes.Add(this, value => mSwipesAccepting = value);
}
