/*
 * Opens one screen with the game's data and fills what stays empty, so that it can be judged
 * without playing. Prepare loads the data and Open chooses the way in: two kinds of screen have
 * static methods of their own, the others are cloned and shown by Show. After two frames
 * OpenWithSamples adds rows, then texts, then starts the counters, each step using what the one
 * before has left.
 */
using System.Collections;
using System.Globalization;
using System.Reflection;
using System.Text.RegularExpressions;

namespace Ostrelle.Desktop;

/// <summary>
/// Shows a screen as a player would see it: with the game's data and a new player's profile. What its class leaves empty
/// gets samples: a few rows in lists, and in place of texts that only play would bring, what they are for.
/// </summary>
internal sealed partial class ScreenSample : Component
{
    private const int Rows = 4;

    /// <summary>
    /// Must be set before the component begins, since Prepare opens it without a check.
    /// </summary>
    public SceneObject? Template;

    protected override void OnBegin() => StartRoutine(Prepare());

    private IEnumerator Prepare()
    {
        yield return ScreenStage.Load();
        Open(Template!);
    }

    private void Open(SceneObject template)
    {
        switch (template.Get<GuiPanel>())
        {
            case DialogBoxBig: DialogBoxBig.ShowDBPageFor([Page("credits"), Page("language"), Page("ok")], 1); break;
            case HeaderTextManager: HeaderTextManager.ShowText(HeaderTextManager.MatchResults, Localization.Get("youWin")); break;
            // A template without a GuiPanel ends up here too; Show then does nothing, and the
            // samples are still filled in.
            default: StartRoutine(OpenWithSamples(template.Clone(Object).Get<GuiPanel>())); break;
        }
    }

    /// <summary>The screen's own class comes first: it fills itself as it begins.</summary>
    private IEnumerator OpenWithSamples(GuiPanel? panel)
    {
        Show(panel);
        // Two frames let the screen fill itself, so that samples go only where it has left gaps.
        yield return null;
        yield return null;
        // Rows come before texts, because the labels inside the new rows need samples as well.
        foreach (var component in Object.GetAllInChildren<Component>(includeInactive: true)) AddRows(component);
        foreach (var label in Object.GetAllInChildren<Label>(includeInactive: true))
            if (label.Text.Length == 0) label.Text = TextFor(label.Name);
        // Counters come last: a label that has just got "1,250" can then count too.
        foreach (var counter in Object.GetAllInChildren<CountLabelAnimator>()) LetCount(counter);
    }

    private static void Show(GuiPanel? panel)
    {
        switch (panel)
        {
            case VideoAdRewardPopup reward: reward.ShowRewardPopup(VideoRewardTypes.Coins, 100, ZVAdManager.pVideoRewardsText, onOk: null); break;
            case PopupPanel popup:
                popup.ShowPanel(new PopupData { title = "no_internet", message = "no_net_desc", showOk = true, showCancel = true, _ShowClose = true }, localize: true);
                break;
            case UiTransitionPanel transition:
                transition.ShowTransition("dialog_network_connection_retry_inprogress_message", UiTransitionPanel.TextPriority.Overridable, "no_internet", "no_net_desc");
                break;
            case MoreGamesPanel games:
                games.SetUpGame(Utilities.DeserializeFromXml<MoreGamesData>(File.ReadAllText(Path.Combine(ShippedData.Files, "MoreGames.xml"))).info[0]);
                games.Show(true);
                break;
            case EffectsPanel effects: effects.ShowLevelWonEffects(); break;
            // Catches the panels without a case of their own; null matches no case and shows
            // nothing.
            case { } any: any.Show(true); break;
        }
    }

    /// <summary>A component with a template and a grid or table fills the one with copies of the other.</summary>
    private static void AddRows(Component component)
    {
        // Finds the pair by reflection: the first public field with "Template" in its name that
        // holds an object, and the first that holds an Arrangement.
        var fields = component.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public);
        var template = fields.Where(f => f.Name.Contains("Template")).Select(f => f.GetValue(component)).Select(ObjectOf).FirstOrDefault(o => o is not null);
        var list = fields.Select(f => f.GetValue(component)).OfType<Arrangement>().FirstOrDefault();
        // A list that already has children was filled by the screen itself and is left as it is.
        if (template is null || list is null || list.Object.Children.Count > 0) return;
        // Each copy is switched on, since a template may be inactive; the list is arranged once
        // all are in.
        for (var i = 0; i < Rows; i++) template.Clone(list.Object).SetActive(true);
        list.Reposition();
    }

    private static void LetCount(CountLabelAnimator counter)
    {
        // Accepts digits with thousands separators, so "1,250" becomes 1250. A text with letters,
        // a sign or a decimal point starts no count.
        if (int.TryParse(counter.countLabel.Text, NumberStyles.AllowThousands, CultureInfo.InvariantCulture, out var count))
            counter.StartCountAnimation(new CountLabelAnimator.CountLabelData(count, 0, "N0"), duration: 0.7f);
    }

    /// <summary>
    /// Template fields may hold an object or a component on it; both lead to the object to be
    /// cloned.
    /// </summary>
    private static SceneObject? ObjectOf(object? value) => value switch { SceneObject o => o, Component c => c.Object, _ => null };

    private static DialogPage.DialogPageData Page(string titleKey) => new()
    {
        _PageName = Localization.Get(titleKey),
        _DisplayData =
        [
            new("Score", Localization.Get("ticker_corner") + " " + Localization.Get("ticker_curl")),
            new("Boosters", Localization.Get("ticker_booster")),
            new("", Localization.Get("no_net_desc")),
        ],
    };

    /// <summary>
    /// "CoinLabel" contains a word for an amount and gives "1,250"; "_PlayerName" gives "Player
    /// Name".
    /// </summary>
    private static string TextFor(string name) => Amounts().IsMatch(name) ? "1,250" : Words().Replace(name.Trim('_'), " $1").Trim();

    [GeneratedRegex("Count|Cash|Gold|Coin|Score|Price|Amount|Number|Points", RegexOptions.IgnoreCase)]
    private static partial Regex Amounts();

    /// <summary>
    /// A capital with small letters after it counts as a word, so "HUDTitle" becomes "HUD Title"
    /// and the run of capitals stays whole.
    /// </summary>
    [GeneratedRegex("([A-Z][a-z]+)")]
    private static partial Regex Words();
}
