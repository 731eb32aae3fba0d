using System.Collections;
using System.Globalization;

namespace Ostrelle.Game;

/// <summary>One of the two places in a match of the tree. While it is empty, the pictures of possible players fly by.</summary>
public sealed class KOTreePlayer : Component
{
    private const float PictureTime = 0.09f;
    private const float WayTime = 0.55f;

    /// <summary>Picture and flag: what comes over from the last match.</summary>
    public SceneObject _Portrait;
    public TextureWidget _ProfilePic;
    public TextureWidget _Country;
    public Label _Name;

    /// <summary>Lies on his picture from the kick-off on, where the flag was.</summary>
    public Label _Score;

    /// <summary>Under the face of the player of this game.</summary>
    public SceneObject _PlayerBG;
    public SceneObject _WinAnimGroup;

    /// <summary>Invites who wins the match before.</summary>
    public SceneObject _Free;

    /// <summary>What the match has cost or brought.</summary>
    public ZVWidget _MedalInfo;
    [Clips("Found", "Win", "Lose", "Reset")] public Anim3D _Anim;

    private IReadOnlyList<Texture> pictures = [];
    private float pictureAge;
    private int shownScore;

    [Runtime] public KOTournamentPlayer Player { get; private set; }

    /// <summary>Somebody stands there, though he may have left by now.</summary>
    [Runtime] public bool IsTaken { get; private set; }

    /// <summary>It is the player of this game.</summary>
    [Runtime] public bool IsOwn { get; private set; }

    /// <param name="inPictures">None where players come from another match.</param>
    public void Await(IReadOnlyList<Texture> inPictures)
    {
        (Player, IsTaken, IsOwn, pictures) = (null, false, false, inPictures);
        _Portrait.Transform.LocalPosition = Vector3.Zero;
        _Name.Text = pictures.Count > 0 ? Localization.Get("waiting") : "";
        _ProfilePic.Texture = null;
        _Country.Texture = null;
        _Country.Object.SetActive(true);
        _Score.Object.SetActive(false);
        _Score.Color = Color.White;
        _PlayerBG.SetActive(false);
        _Free.SetActive(pictures.Count == 0);
        _WinAnimGroup.SetActive(false);
        _MedalInfo.Object.SetActive(false);
        _Anim.Play("Reset");
    }

    public void Seat(KOTournamentPlayer player)
    {
        Player = player;
        Show(player.IsLocal ? Localization.Get("you") : player.Name, player.pAvatarPicture, player.GetCountry(), player.IsLocal);
        // The picture that others get of him would be soft on a card.
        if (player.IsLocal && player.pAvatarPicture == UserData.pPicture) AvPhotoManager.Portray(UserData.GetPlayerID(), "Smile", picture => player.pAvatarPicture = picture);
    }

    /// <param name="from">Where he was last; none for who has just been found.</param>
    public IEnumerator Enter(KOTreePlayer from)
    {
        if (from)
        {
            AudioController.PlaySFX(IsOwn ? Sounds.Win : "Whoosh_Small");
            _Portrait.Transform.Position = from._Portrait.Transform.Position;
            MoveTween.Begin(_Portrait, WayTime, Vector3.Zero);
            yield return Wait.Seconds(WayTime);
        }
        else AudioController.PlaySFX(Sounds.MatchFound);
        _Anim.Play("Found");
    }

    public void Show(string name, Texture picture, Texture flag, bool isOwn)
    {
        (IsTaken, IsOwn) = (true, isOwn);
        (_Name.Text, _ProfilePic.Texture, _Country.Texture) = (name, picture, flag);
        _PlayerBG.SetActive(isOwn);
        _Free.SetActive(false);
    }

    public void OnClickShowProfile()
    {
        if (Player) Player.ShowProfile();
    }

    public void ShowScore(KOTournamentStageMatch match)
    {
        if (IsTaken && match._PlayerScores.TryGetValue(Player, out var score) && (score != shownScore || !_Score.Object.ActiveSelf)) ShowScore(score);
    }

    public void ShowScore(int score)
    {
        shownScore = score;
        _Score.Text = score.ToString(CultureInfo.CurrentCulture);
        _Score.Object.SetActive(true);
        _Country.Object.SetActive(false);
    }

    public void ShowResult(bool hasWon, int medals)
    {
        _Anim.Play(hasWon ? "Win" : "Lose");
        _WinAnimGroup.SetActive(hasWon);
        _MedalInfo.Object.SetActive(medals != 0);
        _MedalInfo.SetText(medals.ToString("+0;-0", CultureInfo.CurrentCulture));
    }

    protected override void OnFrame()
    {
        // A better one may have come meanwhile.
        if (Player && Player.pAvatarPicture) _ProfilePic.Texture = Player.pAvatarPicture;
        if (IsTaken || pictures.Count == 0 || (pictureAge += Clock.Delta) < PictureTime) return;
        pictureAge = 0;
        _ProfilePic.Texture = Chance.Pick(pictures);
    }
}
