namespace Ostrelle.Game;

/// <summary>Drives the state "Match Select": the career on flat pages. No button leads there; developers reach every open level with two clicks.</summary>
public sealed class MatchSelectLogic : StateBase
{
    private CareerMapPanel map;

    public override void Init()
    {
        base.Init();
        StageManager.CurrentStageMatchInfo = [.. PlayerIOManager.UserData.pCareerProgress];
        CareerMapPanel.ShowUi(TakeMap, Leave);
    }

    public override void DeInit()
    {
        base.DeInit();
        if (map) map.Hide(true);
    }

    private void TakeMap(CareerMapPanel opened)
    {
        map = opened;
        map.OnBackButtonPressed.AddOnce(Leave);
        map.OnMatchButtonPressed.AddOnce(SinglePlayerLogic.PlayLevel);
    }

    private void Leave() => fsm.ChangeState(States.MainMenu);
}
