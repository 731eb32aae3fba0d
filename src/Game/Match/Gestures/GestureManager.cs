namespace Ostrelle.Game;

/// <summary>Holds the patterns as children and shows one at a time.</summary>
public sealed class GestureManager : Component
{
    public GestureSpline ActivateGestureSpline() => ActivateGestureSpline(Chance.Range(0, Object.Children.Count));

    /// <summary>None when there aren't as many.</summary>
    public GestureSpline ActivateGestureSpline(int index)
    {
        for (var i = 0; i < Object.Children.Count; i++) Object.Children[i].SetActive(i == index);
        return index < Object.Children.Count ? Object.Children[index].Get<GestureSpline>() : null;
    }

    /// <summary>A name that doesn't exist brings the first pattern.</summary>
    public GestureSpline ActivateGestureSpline(string name)
    {
        for (var i = 0; i < Object.Children.Count; i++)
            if (Object.Children[i].Name == name) return ActivateGestureSpline(i);
        ZVDebug.LogError($"told to show gesture, doesn't exist: {name}");
        return ActivateGestureSpline(0);
    }
}
