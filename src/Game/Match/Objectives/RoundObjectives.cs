namespace Ostrelle.Game;

/// <summary>Where a screen shows what one round of a level asks for, and how it went.</summary>
public sealed class RoundObjectives
{
    [Optional] public SceneObject _ParentContainer;
    [Optional] public Anim3D _Container;
    [Optional] public Arrangement _Grid;
    [Optional] public ZVWidget _Objective1;
    [Optional] public ZVWidget _Objective2;
    [Optional] public ZVWidget _Objective3;
    [Optional] public SpriteWidget _Objective1_Filler;
    [Optional] public SpriteWidget _Objective2_Filler;
    [Optional] public SpriteWidget _Objective3_Filler;
    [Optional] public ZVWidget _Objective1_Completed;
    [Optional] public ZVWidget _Objective2_Completed;
    [Optional] public ZVWidget _Objective3_Completed;
    [Optional] public ZVWidget _RoundComplete;
    [Optional] public ZVWidget _RoundFailed;
    [Optional] public ZVWidget _ShootType;
    [Optional] public ZVWidget _TimerType;

    /// <summary>Says whether the round is played with kicks or against the clock, and how many or how long.</summary>
    public void SetTypeWidget(Quest_Type inType, string inText)
    {
        if (inType == Quest_Type.NONE) return;
        var isTimed = inType == Quest_Type.TIMER;
        if (_ShootType) _ShootType.Object.SetActive(!isTimed);
        if (_TimerType) _TimerType.Object.SetActive(isTimed);
        if (isTimed && _TimerType) _TimerType.SetText(inText);
        else if (!isTimed && _ShootType) _ShootType.SetText($"{inText} {Localization.Get("kicks")}");
    }

    public void Deactivate()
    {
        if (_ParentContainer) _ParentContainer.SetActive(false);
    }
}
