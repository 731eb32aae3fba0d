/*
 * Supplies the signals, the offer and the words for a round that has run out; the showing and the
 * answering come from the base panels.
 */
using System.Globalization;

namespace Ostrelle.Game;

/// <summary>Offers to go on when a level of one round is about to be lost.</summary>
public sealed class OutOfKicksPanel : RoundOfferPanel
{
    public static readonly Signal OnClose = new();
    public static readonly Signal OnStartKicks = new();

    public string _DetailedText = "so_close_to_finish";
    public string _OutOfKicksTxt = "out_of_kicks";
    public string _OutOfTimeTxt = "out_of_time";
    public ZVWidget _DetailWidget;

    protected override Signal GoesOn => OnStartKicks;

    protected override Signal HasEnded => OnClose;

    /// <summary>
    /// Level counts from 0, so the third level is passed as "2".
    /// </summary>
    private protected override RoundOffer MakeOffer() => new(Level.ToString(CultureInfo.InvariantCulture), "PerLevelCount_", OnRewardingKicks);

    protected override void Fill()
    {
        // Has to be set before base.Fill, which puts _LevelFailedText into the headline.
        _LevelFailedText = RoundOffer.IsForKicks ? _OutOfKicksTxt : _OutOfTimeTxt;
        base.Fill();
        _DetailWidget.SetText(Localization.Get(_DetailedText));
    }
}
