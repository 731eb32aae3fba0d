using System.Collections;

namespace Ostrelle.Game;

/// <summary>One shot after the other, each of them a match of its own.</summary>
public sealed partial class FreeKickManager
{
    /// <summary>Something has been hit in this shot; nothing else counts.</summary>
    private bool mCollected;

    /// <summary>A lesson about the card that was hit has told how the game goes on.</summary>
    private bool isDecided;

    private bool isStageReady;
    private bool isShotWanted;

    /// <summary>Until the next shot stands ready, the pitch still knows the last one.</summary>
    private bool IsShotTaken => !isShotWanted && Shots && Shots.IsTaken;

    public void HandleOnMiniGameClicked() => BeginMatch(set._MiniGameMatches);

    /// <summary>Something of a shot has been hit.</summary>
    public void ItemCollected(List<CollectibleRewards> inRewards, CollectibleType inTypeCollected, Vector3 inPosition, SceneObject inObject)
    {
        if (mCollected || !isVisiting || isLeaving || mFreeKickState != FreeKickState.NONE) return;
        game.Hit(inRewards, inTypeCollected, inPosition, inObject);
    }

    private void BeginMatch(List<MatchData> matches)
    {
        if (!_MatchLogic || matches.Count == 0) return;
        mCollected = isDecided = isStageReady = isShotWanted = false;
        GetRewards.Clear();
        if (PlayerModelAligner.HasInstance()) PlayerModelAligner.Instance.SetPositionMode(PositionMode.SinglePlayer);
        var match = Chance.Pick(matches);
        StageManager.SetCustomMatchData(match);
        if (GuiManager.HasInstance() && GuiManager.Instance.Popup is { isShown: true } popup) popup.Hide(true);
        _MatchLogic.Initialize(match, "");
        // Between two shots the stadium stays in sight.
        if (!awaitsStage && _MatchLogic.mainCamera) _MatchLogic.mainCamera.Object.SetActive(true);
        OnInitializingFreeKick.Raise();
    }

    private void HandleOnStageLoaded()
    {
        if (!isVisiting) return;
        isStageReady = true;
        if (awaitsStage)
        {
            awaitsStage = false;
            UiLoadingCursor.Show(false, this);
            ShowKicker(false);
            StopRoutine(nextStep);
            nextStep = StartRoutine(BeginGame());
        }
        BeginShot();
    }

    /// <summary>What the last run has brought is opened first: the offer of the next one would flash up before the bag.</summary>
    private IEnumerator BeginGame()
    {
        while (UIBagController.pQueueOfBagsLength > 0) yield return null;
        UndressStage();
        PauseGroup.ShowPause();
        game.Open();
        if (!miniGameTime.IsRunning) StartShot();
    }

    /// <summary>The shot begins as soon as its stadium stands.</summary>
    private void StartShot()
    {
        isShotWanted = true;
        pFreeKickState = FreeKickState.NONE;
        SetWayOut(Knows("TutorialFKTotalWinnings"));
        BeginShot();
    }

    private void BeginShot()
    {
        if (!isStageReady || !isShotWanted) return;
        isStageReady = isShotWanted = false;
        if (_FreeKickPanel && _FreeKickPanel.isShown) _FreeKickPanel.Hide(true);
        mCollectibles.Clear();
        ShowKicker(true);
        _MatchLogic.OnCutsceneFinished();
        Shots.IsBriefing = game.HasDeck;
        Shots.SetCollectiblesForFreeKick();
    }

    private void ShowKicker(bool isShown)
    {
        if (!_MatchLogic || !Shots) return;
        if (Shots.player) Shots.player.Object.SetActive(isShown);
        Shots.ball.Object.SetActive(isShown);
    }

    /// <summary>Who sees his ball miss and closes the game has had his free shot. The hand has shown its flick.</summary>
    private void HandleOnKick()
    {
        if (!isVisiting) return;
        game.UseUp();
        if (!Knows("TutorialFKCollect")) ShowSwipe(false);
    }

    private void HandleOnStarsCollected(int inCount)
    {
        if (isVisiting) SetWayOut(false);
    }

    private void HandleOnMatchEnded()
    {
        if (!isVisiting || isLeaving) return;
        if (PauseGroup.Instance) PauseGroup.Instance.FoldUp();
        game.Judge();
        RecoverTimer();
    }
}
