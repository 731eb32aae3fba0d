using System.Globalization;

namespace Ostrelle.Game;

/// <summary>The points of a goal, floating where the ball went in, with the combo that multiplies them.</summary>
public sealed class ScoreParticles3D : BaseBehaviour
{
    private const string Tint = "_TintColor";

    /// <summary>The part of the picture's height that the popup keeps to.</summary>
    private static readonly (float From, float To) inHeight = (0.42f, 0.76f);

    /// <summary>How much of the picture's width stays free beside it: buttons stand there.</summary>
    private const float Margin = 0.14f;

    /// <summary>It floats this share of the way to its place, looking as large: there neither the keeper nor the grass covers it.</summary>
    private const float Nearness = 0.3f;
    private const float Tolerance = 0.01f;

    /// <summary>Here the score and the target end that stand on top of the picture.</summary>
    private const float Ceiling = 0.81f;

    /// <summary>Between the points, their combo and what both come to.</summary>
    private const float Gap = 0.16f;

    /// <summary>Every copy of the points, such as their shadow.</summary>
    public TextMesh[] _Score = [];
    public TextMesh[] _Multiplier = [];

    /// <summary>The points times the combo.</summary>
    public TextMesh[] _FinalScore = [];

    /// <summary>The picture behind the points.</summary>
    [Optional] public Renderer _Renderer;

    public List<Anim3D> _GlowEffects = [];

    /// <summary>Played only when asked for.</summary>
    public List<Anim3D> _BkgEffects = [];

    /// <summary>For one, two and three stars.</summary>
    public Color[] _ColorData = [];

    [Optional] public Anim3D _FlyAnimComp;

    /// <summary>How much of the picture's height a metre of the popup takes, however near the camera comes; 0 leaves it its size in the world.</summary>
    public float _ShareOfPicture;

    /// <summary>Metres from its place to the highest point that anything of it reaches.</summary>
    public float _Height;

    private Vector3 place;
    private float width;

    /// <summary>Where it floats before the camera for its place.</summary>
    private Vector3 seenAt;

    /// <summary>Large numbers are smaller in a narrow picture.</summary>
    private float Share => MathF.Min(_ShareOfPicture, (1 - 2 * Margin) * Screen.Width / Screen.Height / width);

    /// <param name="stars">1 to 3 colour the points; 0 and less leave them as they are.</param>
    /// <param name="freeKick">Keeps the popup's own picture when none is given.</param>
    public void SetValues(int score, int multiplier, string animationName, Texture starTexture, bool repeatEffects, int stars, bool freeKick)
    {
        TakePlace();
        foreach (var text in _Score)
        {
            text.Text = Format(score);
            if (stars > 0) text.Color = GetColor(stars);
        }
        ShowOnly(_Multiplier, multiplier > 1, $"{multiplier}x");
        ShowOnly(_FinalScore, multiplier > 1, Format(multiplier * score));
        Align();
        foreach (var glow in _GlowEffects) glow.Play(animationName);
        ShowPicture(starTexture, stars, freeKick);
        if (repeatEffects)
            foreach (var effect in _BkgEffects) effect.Play(animationName);
        if (_FlyAnimComp) _FlyAnimComp.PlayDefaultAnim();
    }

    /// <summary>Transparent for a number of stars without a colour.</summary>
    public Color GetColor(int stars) => stars > 0 && stars <= _ColorData.Length ? _ColorData[stars - 1] : default;

    /// <summary>For the end of a clip.</summary>
    public void HandleBonusShotAnimEnd() => Object.Destroy();

    protected override void OnWake()
    {
        TakePlace();
        if (_Renderer is MeshRenderer picture && !picture.Mesh) picture.Mesh = Primitives.Plane();
    }

    protected override void OnLateFrame() => KeepInView();

    /// <summary>Whoever shows it has put it there, unless it still floats where it was seen last.</summary>
    private void TakePlace()
    {
        if (Vector3.Distance(Transform.Position, seenAt) > Tolerance) place = Transform.Position;
        KeepInView();
    }

    private void KeepInView()
    {
        if (_ShareOfPicture <= 0 || Camera.Main is not { } camera || !camera) return;
        var seen = camera.WorldToViewport(place);
        var isInView = seen is { Z: > 0, X: > -0.5f and < 1.5f };
        var side = MathF.Min(Margin + width / 2 * Share * Screen.Height / Screen.Width, 0.5f);
        seen.X = Math.Clamp(seen.X, side, 1 - side);
        seen.Y = Math.Clamp(seen.Y, inHeight.From, MathF.Min(inHeight.To, Ceiling - _Height * Share));
        seen.Z *= Nearness;
        if (isInView) Transform.Position = seenAt = camera.ViewportToWorld(seen);
        var height = 2 * seen.Z * MathF.Tan(float.DegreesToRadians(camera.FieldOfView) / 2);
        Transform.LocalScale = new Vector3(isInView ? height * Share : 0);
    }

    /// <summary>All that is shown stands in one row, however many digits it has: there is little room above a goal.</summary>
    private void Align()
    {
        var row = new[] { _Score, _Multiplier, _FinalScore }.Where(static texts => texts is [{ Object.ActiveSelf: true }, ..]).ToList();
        width = MathF.Max(row.Sum(static texts => texts[0].Width + Gap) - Gap, 0);
        var left = -width / 2;
        foreach (var texts in row)
        {
            foreach (var text in texts) text.Transform.LocalPosition = text.Transform.LocalPosition with { X = left + texts[0].Width / 2 };
            left += texts[0].Width + Gap;
        }
    }

    private void ShowPicture(Texture picture, int stars, bool keeps)
    {
        if (!_Renderer || _Renderer.Material is not { } material) return;
        if (picture)
        {
            _Renderer.Object.SetActive(true);
            material.MainTexture = picture;
            if (material.Has(Tint)) material.Set(Tint, GetColor(stars));
        }
        else if (!keeps) _Renderer.Object.SetActive(false);
    }

    private static void ShowOnly(TextMesh[] texts, bool isShown, string value)
    {
        foreach (var text in texts)
        {
            text.Object.SetActive(isShown);
            text.Text = value;
        }
    }

    private static string Format(int number) => number.ToString(CultureInfo.InvariantCulture);
}
