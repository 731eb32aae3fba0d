/*
 * ShowUi hands over the city and the listener, and OnShown needs that city to fill the panel. The
 * buttons are made once and given their levels at every showing. A press comes back through
 * HandleMatchSlotPress, which passes on only levels that can be played.
 */
using System.Globalization;

namespace Ostrelle.Game;

/// <summary>The levels of a city as buttons.</summary>
public sealed class MatchSelectPanel : GuiPanel
{
    private const string Template = "matchselect.gpak/Panel - MatchSelect";

    /// <summary>Each button pops up so many seconds after the one before it.</summary>
    private const float IntroStep = 0.02f;

    public readonly Signal<int> OnMatchButtonPressed = new();
    public readonly Signal OnBackButtonPressed = new();

    public Grid table;
    public MatchSlot matchSlot;
    public TextureWidget stageTexture;
    public Label _Name;

    private readonly List<MatchSlot> _matchSlotList = [];
    private Stage city;

    /// <param name="map">The levels go with it.</param>
    public static void ShowUi(Stage city, SceneObject map, Action<int> onLevel) => GuiManager.Open<MatchSelectPanel>(
        Template,
        panel =>
        {
            panel.city = city;
            panel.OnMatchButtonPressed.Add(onLevel);
        },
        map);

    /// <summary>
    /// A locked button reports its press too, with false, and it ends here.
    /// </summary>
    public void HandleMatchSlotPress(bool loadMatch, int matchIndex)
    {
        if (loadMatch) OnMatchButtonPressed.Raise(matchIndex);
    }

    public void GoBack()
    {
        OnBackButtonPressed.Raise();
        Hide(true);
    }

    protected override void OnShown()
    {
        base.OnShown();
        if (_matchSlotList.Count == 0) InitMatchSlots();
        // Turns a place within the city into a number in the whole career: if first is 40, the
        // third button gets level 42.
        var first = StageManager.GetMatchesTillStage(StageManager.GetPreviousStage(city));
        for (var i = 0; i < _matchSlotList.Count; i++) _matchSlotList[i].InitWithData(first + i);
        _Name.Text = Localization.Get(StageManager.Instance.Database.GetDisaplayName(city));
        ResourceManager.Show($"arenas.gpak/{city}", stageTexture);
    }

    private void InitMatchSlots()
    {
        for (var i = 0; i < StageManager.GetMatches(city).Length; i++)
        {
            // Padded with zeros, so that as text 002 stands before 010.
            var slot = matchSlot.Object.Clone(table.Object, string.Create(CultureInfo.InvariantCulture, $"{matchSlot.Name}{i + 1:000}")).Get<MatchSlot>();
            slot.Object.SetActive(true);
            // The eleventh button, i = 10, waits 0.2 seconds. Set before InitWithData plays the
            // animation.
            slot.introAnim.StartDelay = IntroStep * i;
            slot.OnMatchSlotPressed.Add(HandleMatchSlotPress);
            _matchSlotList.Add(slot);
        }
        table.Reposition();
    }
}
