using System.Collections;

namespace Ostrelle.Desktop;

/// <summary>
/// The career's map as it is for a player who has won so many levels: "map-24". With "won" he comes from winning the last of
/// them, "map-24-won"; "level" opens the next one's screen, "again" that of the last one, "gate" that of a closed city, "opens" has it opened, "closed" only closes them all, "friends" puts one on every tile, "bare" leaves the screen over it away.
/// </summary>
internal static class MapScene
{
    public static SceneObject Build(string name)
    {
        var scene = SceneObject.Template();
        var root = ScreenStage.AddRoot(scene);
        FigureScene.Open("common.gpak").Get<SceneObject>("Effects")!.CloneAsleep().SetParent(root, keepWorldPose: false);
        root.Get<GuiManager>()!._EffectsPanel = root.GetInChildren<EffectsPanel>(includeInactive: true);
        root.Get<GuiManager>()!._EffectsPanel!.Get<Panel>()!.Depth = 50;
        new SceneObject("FreeKick", scene).Add<FreeKickManager>();
        new SceneObject("UserInput", scene).Add<UserInput>();
        new SceneObject("Director", scene).Add<Director>(director => director.Words = name.Split('-'));
        return scene;
    }

    private sealed class Director : Component
    {
        public string[] Words = [];

        protected override void OnBegin() => StartRoutine(Play());

        private IEnumerator Play()
        {
            ScreenStage.AddBags();
            yield return ScreenStage.Load();
            WinLevels(Words.Select(static word => int.TryParse(word, out var count) ? count : 0).Max());
            new SceneObject("StageManager").Add<StageManager>();
            new SceneObject("QuestManager").Add<QuestManager>();
            yield return Wait.Until(static () => StageManager.Instance.IsReady() && QuestManager.Instance.IsReady());
            LevelInit.OnLevelReady.Raise("Main");
            Open();
            if (Words.Contains("friends"))
            {
                yield return Wait.Seconds(1);
                foreach (var tile in CareerMap.MapSlots) UIFriendAvatar.SetSlot(tile, $"friend {tile.pIndex}");
            }
            if (!Words.Any(static word => word is "level" or "gate" or "opens" or "again")) yield break;
            yield return Wait.Seconds(1);
            var level = CareerMap.NextLevel - (Words.Contains("again") ? 1 : 0);
            CareerMap.MapSlots[level].OnMatchSlotPressed.Raise(level);
            if (!Words.Contains("opens")) yield break;
            yield return Wait.Until(static () => Scenes.FindFirst<UnlockGatePanel>() is { isInteractive: true });
            Scenes.FindFirst<UnlockGatePanel>()!.OnUnlockedGate();
        }

        private void WinLevels(int count)
        {
            var (user, isShort) = (PlayerIOManager.UserData, Words.Contains("gate"));
            user.pCareerProgress = [.. Enumerable.Range(0, count).Select(i => new MatchInfo
            {
                index = i, matchID = i, highScore = 400, matchBalls = [true, !isShort && i % 4 != 1, !isShort && i % 3 == 0], bagAwarded = i < count - 1,
            })];
            user.pUnlockedGates = Words.Any(static word => word is "gate" or "opens" or "closed") ? [] : ["Indoor", "National", "OverSea"];
        }

        private void Open()
        {
            var states = new SceneObject("States").Add<GraskFSM>(static fsm =>
            {
                fsm._states = [new GraskFiniteState(States.MainMenu, 0), new GraskFiniteState(States.CareerMap, 1)];
                fsm.autoInit = false;
            });
            states.ChangeState(States.MainMenu);
            states.ChangeState(States.CareerMap);
            StageManager.CurrentStageMatchInfo = [.. PlayerIOManager.UserData.pCareerProgress];
            StageManager.currentStage = (Stage)StageManager.Instance.GetStageByIndex(Math.Max(CareerMap.NextLevel - 1, 0));
            if (Words.Contains("won") && CareerMap.NextLevel == StageManager.GetMatchesTillStage(StageManager.currentStage)) CityVictory.Note();
            CareerMap.pMovePlayer = CareerMapPanel.pAwardedCoins = CareerMapPanel.pAwardedCash = CareerMapPanel.pAwardedClothes = Words.Contains("won");
            FigureScene.Open("map.gpak").Get<SceneObject>("CareerMap")!.Clone().Get<CareerMap>()!.Init(ShowHud);
        }

        /// <summary>A picture is taken once there is something to see: that has to be the map.</summary>
        private void ShowHud()
        {
            if (!Words.Contains("bare")) FigureScene.Open("careermap.gpak").Get<SceneObject>("CareerHud")!.Clone(GuiManager.Instance.Object).Get<UICareerHud>()!.Show(false);
        }
    }
}
