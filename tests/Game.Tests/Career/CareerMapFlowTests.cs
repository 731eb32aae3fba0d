namespace Ostrelle.Game.Tests;

/// <summary>The way through the career with the mouse: menu, map, level, map.</summary>
public sealed class CareerMapFlowTests : FlowTest
{
    private static PreLevelPanel LevelScreen => Scenes.FindFirst<PreLevelPanel>() is { } screen && screen && screen.isInteractive ? screen : null;

    [Fact]
    public void A_tile_leads_into_its_level_and_a_victory_to_the_next_tile()
    {
        Launch("");
        PlayUntil(() => IsAtMenu, 10);
        GraskFSM.pInstance.ChangeState(States.CareerMap);
        PlayUntil(() => IsAtMap, 10);
        StepSeconds(2);

        Click(MapCamera.WorldToScreen(CareerMap.MapSlots[0].Transform.ToWorld(new(0, 1.5f, 0))));
        PlayUntil(() => LevelScreen, 5);
        Click(WidgetCamera.Current.Camera.WorldToScreen(LevelScreen._PlayBtn.Transform.Position));
        PlayUntil(() => Scenes.FindFirst<ScenarioLogic>() is { AcceptingSwipes: true }, 30);
        Assert.Equal((0, Stage.Street), (StageManager.currentMatch, StageManager.currentStage));

        PlayerIOManager.UserData.pCareerProgress.Add(new MatchInfo { highScore = 300, matchBalls = [true, false, false] });
        CareerMap.pMovePlayer = true;
        GraskFSM.pInstance.ChangeState(States.CareerMap);
        PlayUntil(() => LevelScreen, 20);
        Assert.Equal(1, StageManager.currentMatch);
        Assert.True(CareerMap.MapSlots[1].pCurrentLevelStanding);
        Assert.DoesNotContain(Logged, static l => l.Kind == LogKind.Exception);
    }

    private static Camera MapCamera => CareerMap.pInstance._CameraAnim.Get<Camera>();

    private void Click(Vector3 place)
    {
        ScriptedInput.Install().Press(new(place.X, place.Y)).Release();
        Step(4);
    }
}
