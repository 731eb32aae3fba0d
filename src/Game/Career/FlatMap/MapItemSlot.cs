namespace Ostrelle.Game;

/// <summary>A city's page: its picture, its name and the balls earned there, as "17/60". A press shows its levels.</summary>
public sealed class MapItemSlot : BaseBehaviour
{
    private const int BallsOfALevel = 3;

    /// <summary>Raised for a city that is open.</summary>
    public readonly Signal<Stage> OnPressed = new();

    public TextureWidget _MapSlot;
    public ZVWidget _MapButton;
    public ZVWidget _BallsWidget;
    public StageSlot _Stage;
    public MapTextureLoader _Loader;

    private StageData mStageData;

    public void SetItemSlot(StageData inData)
    {
        mStageData = inData;
        _MapSlot.Object.Name = inData.stage.ToString();
        _Loader._Stage = inData.stage;
        UpdateSlot();
    }

    public void UpdateSlot()
    {
        if (mStageData is null) return;
        var balls = StageManager.Instance.GetBallsEarnedInStage(mStageData.stage);
        _MapButton.SetText(Localization.Get(mStageData._DisplayName));
        _BallsWidget.SetText($"{balls}/{StageManager.GetMatches(mStageData.stage).Length * BallsOfALevel}");
        _Stage.Show(mStageData.stage);
    }

    public void Press()
    {
        if (CareerStage.HasOpenGate(mStageData.stage)) OnPressed.Raise(mStageData.stage);
    }
}
