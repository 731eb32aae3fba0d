using System.Globalization;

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

    /// <summary>Stands above the targets: what to do, where a single one leaves room for words.</summary>
    [Optional] public Label _Heading;

    private ZVWidget[] Places => [_Objective1, _Objective2, _Objective3];

    /// <summary>What the round asks for.</summary>
    public void Show(RoundData round, TargetIcons icons)
    {
        _ParentContainer.SetActive(true);
        SetTypeWidget(round.Type, round.Type == Quest_Type.TIMER
            ? TimeSpan.FromSeconds(round.Timer).ToString(@"mm\:ss", CultureInfo.InvariantCulture)
            : round.NumberOfShots.ToString(CultureInfo.InvariantCulture));
        var targets = round.Targets;
        for (var i = 0; i < Places.Length; i++)
        {
            Places[i].Object.SetActive(i < targets.Count);
            if (i >= targets.Count) continue;
            Places[i].SetSprite(targets[i].GetIcon(icons));
            Places[i].SetText(targets[i].Asked.ToString(CultureInfo.InvariantCulture));
        }
        if (_Heading) _Heading.Text = targets is [var only] ? only.Tell() : Localization.Get("your_target");
        if (_Grid) _Grid.Reposition();
    }

    /// <summary>It begins small: whoever fits himself to the rows measures them before.</summary>
    public void Pop()
    {
        if (_Container && _Container.Object.Active) _Container.Play("Pop");
    }

    /// <summary>What the round asks for, and how near the player came to it.</summary>
    public void ShowResult(RoundData round, TargetIcons icons)
    {
        Show(round, icons);
        Pop();
        if (_RoundComplete) _RoundComplete.Object.SetActive(round.IsRoundCompleted());
        if (_RoundFailed) _RoundFailed.Object.SetActive(!round.IsRoundCompleted());
        for (var i = 0; i < Places.Length && i < round.Targets.Count; i++) ShowResult(i, round.Targets[i]);
    }

    private void ShowResult(int place, RoundTarget target)
    {
        var (filler, tick) = (new[] { _Objective1_Filler, _Objective2_Filler, _Objective3_Filler }[place], new[] { _Objective1_Completed, _Objective2_Completed, _Objective3_Completed }[place]);
        (filler.FillAmount, filler.Color) = (target.Share, target.Color);
        tick.Object.SetActive(target.IsReached);
        if (!target.IsReached) Places[place].SetText(string.Create(CultureInfo.InvariantCulture, $"{target.Reached}/{target.Asked}"));
        Places[place].PlayAnim("Pop");
    }

    /// <summary>Says whether the round is played with kicks or against the clock, and how many or how long.</summary>
    public void SetTypeWidget(Quest_Type inType, string inText)
    {
        if (inType == Quest_Type.NONE) return;
        var isTimed = inType == Quest_Type.TIMER;
        if (_ShootType) _ShootType.Object.SetActive(!isTimed);
        if (_TimerType) _TimerType.Object.SetActive(isTimed);
        if (isTimed && _TimerType) _TimerType.SetText(inText);
        else if (!isTimed && _ShootType) _ShootType.SetText(string.Format(Localization.Get("kicks_of_round"), inText));
    }

    public void Deactivate()
    {
        if (_ParentContainer) _ParentContainer.SetActive(false);
    }
}
