namespace Ostrelle.Game;

/// <summary>What the player could do now, and where on the screen: for tests and tools that play as he does.</summary>
public static class Choices
{
    /// <summary>The ball, if it may be kicked and no panel lies over it.</summary>
    public static Vector2? Ball
    {
        get
        {
            if (!Camera.Main || Scenes.FindFirst<ScenarioLogic>() is not { AcceptingSwipes: true } shots) return null;
            var seen = Camera.Main.WorldToViewport(shots.player.GhostBallPosition);
            var place = new Vector2(seen.X, seen.Y) * Screen.Size;
            return WidgetCamera.ObjectAt(place) ? null : place;
        }
    }

    /// <summary>Where the running lesson wants a click: on something, or anywhere to go on.</summary>
    public static Vector2? Lesson
    {
        get
        {
            if (TutorialManager.GetTutorial(TutorialManager.GetActiveTutorialName()) is not { } lesson || (!lesson.target && lesson.time >= 0)) return null;
            if (lesson.target is not { } target || !target) return Screen.Size / 2;
            var place = WidgetCamera.Current.Camera.WorldToScreen(target.Transform.ToWorld(target.Center));
            return new Vector2(place.X, place.Y);
        }
    }

    /// <summary>All that answers a press, each with a place where it can be reached.</summary>
    public static List<(SceneObject Button, Vector2 Place)> FindButtons()
    {
        var found = new Dictionary<SceneObject, Vector2>();
        var step = Screen.Height / 24f;
        for (var x = step / 2; x < Screen.Width; x += step)
            for (var y = step / 2; y < Screen.Height; y += step)
            {
                var place = new Vector2(x, y);
                if (WidgetCamera.ObjectAt(place) is { } under && under.Get<Button>() is { } button && button && button.Enabled) found.TryAdd(under, place);
            }
        return [.. found.Select(static pair => (pair.Key, pair.Value))];
    }
}
