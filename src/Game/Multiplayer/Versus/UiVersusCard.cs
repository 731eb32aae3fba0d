using System.Globalization;

namespace Ostrelle.Game;

/// <summary>One of the players who face each other: his figure, and who he is.</summary>
public sealed class UiVersusCard : Component
{
    public Label _Name;
    public Label _Level;
    public TextureWidget _Country;

    /// <summary>Before the match his fee, after it his points.</summary>
    public Label _Amount;

    /// <summary>Where the figure stands.</summary>
    public Transform _Anchor;

    private KOTournamentPlayer player;

    /// <summary>The player may have gone before the screen does.</summary>
    private IAligner figure;

    /// <summary>The player of this game, who may not be in a room yet.</summary>
    public void ShowOwn(int amount)
    {
        player = null;
        Write(Localization.Get("you"), MedalSystemManager.GetCurrentMedalCount(), UserData.GetCountryFlag(), amount);
        Place(PositionMode.ChallengeAcceptedFromLeft);
    }

    public void Show(KOTournamentPlayer inPlayer, int amount)
    {
        player = inPlayer;
        Write(player.IsLocal ? Localization.Get("you") : player.Name, player.CurrentMedal, player.GetCountry(), amount);
    }

    /// <summary>Puts the figure there and lets it act.</summary>
    public void Place(PositionMode mode)
    {
        figure = FindFigure();
        if (figure is null) return;
        figure.pGameObject.SetActive(true);
        figure.pGameObject.Transform.SetWorldPose(_Anchor.Position, _Anchor.Rotation);
        figure.SetPositionMode(mode);
    }

    /// <summary>The figure is free for other scenes.</summary>
    public void Leave()
    {
        if (figure is Component { IsDestroyed: false }) figure.pGameObject.SetActive(false);
        figure = null;
    }

    private IAligner FindFigure() =>
        !player || player.IsLocal ? PlayerModelAligner.HasInstance() ? PlayerModelAligner.Instance : null
        : ChallengerMannequin.HasInstance() ? ChallengerMannequin.Instance.GetChallenger(player.UserID) : null;

    private void Write(string name, int medals, Texture flag, int amount)
    {
        _Name.Text = name;
        _Level.Text = medals.ToString(CultureInfo.CurrentCulture);
        _Country.Texture = flag;
        _Amount.Text = amount.ToString(CultureInfo.CurrentCulture);
    }
}
