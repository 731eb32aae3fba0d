namespace Ostrelle.Game;

/// <summary>Begins a lost level once more. Its state "Post Match Fail" shows the result to whoever wants to enter it.</summary>
public sealed class PostMatchFailLogic : StateBase
{
    public PostMatchFailPanel postMatchFailPanel;
    [Optional] public OutOfKicksPanel outOfKickPanel;
    [Optional] public Hud _Hud;

    public override void OnAwake() => PostMatchFailPanel.OnTryAgainPressed.Add(HandleOnTryAgainPressed);

    public override void Init()
    {
        postMatchFailPanel.Show(true);
        if (_Hud) _Hud.Hide(true);
        AudioController.PlayVO(Chance.Pick(Sounds.MatchLoseVOs));
    }

    public override void DeInit()
    {
        if (postMatchFailPanel.isShown) postMatchFailPanel.Hide(true);
        if (outOfKickPanel) outOfKickPanel.Hide(true);
    }

    private void HandleOnTryAgainPressed()
    {
        UserData.Save();
        (StageManager.shouldIntroduceStage, StageManager.pCurrentRound) = (true, 0);
        fsm.ChangeState(States.SinglePlayer);
    }
}
