using System.Collections;

namespace Ostrelle.Game;

/// <summary>Takes portraits of avatars, one at a time. Whoever is photographed stands where he stood again afterwards.</summary>
public sealed class AvPhotoManager : Singleton<AvPhotoManager>
{
    private const int Size = 256;

    /// <summary>Of pictures that fill a card: on large monitors the others would be soft there.</summary>
    private const int LargeSize = 640;

    /// <summary>So long the photographer waits for clothes that are still on their way.</summary>
    private const float Patience = 1;

    /// <summary>So often he is called to the mark when other screens need him at the same moment.</summary>
    private const int Tries = 5;

    /// <summary>What his face may be doing when he is called.</summary>
    private static readonly string[] distractions = ["Blink", "LookRight", "LookUp", "Smile", "Joy", "Sad", "Shout"];

    /// <summary>Sees the head of whoever stands on the mark; it is off between pictures.</summary>
    [Optional] public Camera _AvatarCam;

    /// <summary>Holds lights and air that are there only for the picture.</summary>
    [Optional] public SceneObject _AvatarLight;
    [Optional] public Transform _AvatarMarkerPostion;

    /// <summary>The clips that pose the body are named after it and the expression: "Photo_Joy".</summary>
    public string _IdleAnimation = "Photo";

    private bool isBusy;

    /// <summary>Always calls back: with none when there is nobody to take a picture of.</summary>
    /// <param name="expression">Smile, Joy or Sad.</param>
    /// <param name="turn">Degrees by which he turns from where he looks in other pictures.</param>
    public void TakeAvatarPic(IAligner aligner, Action<Texture> callback, string expression = "Smile", bool isLarge = false, float turn = 0)
    {
        if (_AvatarCam && aligner is not null && aligner.pGameObject) StartRoutine(TakePicture(aligner, callback, expression, isLarge, turn));
        else callback?.Invoke(null);
    }

    /// <summary>Shows how a player takes something, by what he wears. Doesn't call back without a photographer, or for whoever has a photograph.</summary>
    /// <param name="turn">As in <see cref="TakeAvatarPic"/>.</param>
    public static void Portray(string id, string expression, Action<Texture> callback, float turn = 0)
    {
        if (!HasInstance() || Utilities.HasPhotograph(id)) return;
        var photographer = Instance;
        if (Utilities.IsLocalPlayerID(id)) photographer.Portray(UserData.pInstance, expression, callback, turn);
        else WSBuddySystem.GetUserData((inEvent, data, _) =>
        {
            if (inEvent == WebServiceEvent.COMPLETE && UserData.Read(data) is { CustomizationData.Count: > 0 } profile) photographer.Portray(profile, expression, callback, turn);
        }, id, null);
    }

    protected override void OnWake()
    {
        RegisterSingleton(this);
        if (!_AvatarCam) return;
        _AvatarCam.Enabled = false;
        _AvatarLight.SetActive(false);
        if (!_AvatarCam.Target) _AvatarCam.Target = new RenderTexture(Size, Size) { Name = "Render Texture for " + Name };
    }

    /// <summary>A figure of its own sits for it: the player's may be on a screen just now.</summary>
    private void Portray(UserData profile, string expression, Action<Texture> callback, float turn)
    {
        var name = $"{expression} {profile.UUID}";
        ChallengerMannequin.Instance.Dress(name, profile, figure => TakeAvatarPic(figure, picture =>
        {
            ChallengerMannequin.Instance.RemoveChallenger(name);
            if (!picture) return;
            picture.Name = name;
            callback(picture);
        }, expression, isLarge: true, turn));
    }

    private IEnumerator TakePicture(IAligner aligner, Action<Texture> callback, string expression, bool isLarge, float turn)
    {
        while (isBusy) yield return null;
        isBusy = true;
        Texture picture = null;
        try
        {
            for (var waited = 0f; waited < Patience && Mannequin.HasInstance() && !Mannequin.Instance.IsDressed; waited += Clock.RealDelta) yield return null;
            for (var tries = 0; tries < Tries && !picture && aligner.pGameObject; tries++)
            {
                var model = aligner.pGameObject;
                var (mode, wasActive) = (aligner.pCurrentPositionMode, model.ActiveSelf);
                var (place, facing) = (model.Transform.Position, model.Transform.Rotation);
                model.SetActive(true);
                aligner.PlayAnimation($"{_IdleAnimation}_{expression}");
                model.Transform.SetWorldPose(_AvatarMarkerPostion.Position, _AvatarMarkerPostion.Rotation * Maths.FromEuler(0, turn, 0));
                var attention = model.Get<Attention>();
                if (attention) attention.Enabled = false;
                yield return Wait.EndOfFrame;
                if (!model) yield break;
                // Another screen may have placed or hidden him for itself in this very frame.
                var isOnMark = Vector3.Distance(model.Transform.Position, _AvatarMarkerPostion.Position) < 0.01f;
                if (isOnMark && model.Active) picture = Shoot(model, expression, isLarge);
                if (attention) attention.Enabled = true;
                if (!isOnMark || aligner.pCurrentPositionMode != mode) continue;
                wasActive &= model.ActiveSelf;
                aligner.SetPositionMode(mode);
                model.Transform.SetWorldPose(place, facing);
                model.SetActive(wasActive);
            }
        }
        finally
        {
            isBusy = false;
            callback?.Invoke(picture);
        }
    }

    /// <summary>He looks into the camera, whatever else has just caught his eye.</summary>
    private Texture Shoot(SceneObject model, string expression, bool isLarge)
    {
        foreach (var distraction in distractions) Footballer.Shape(model, distraction, 0);
        Footballer.Shape(model, expression, 100);
        var usual = _AvatarCam.Target;
        if (isLarge) _AvatarCam.Target = new RenderTexture(LargeSize, LargeSize);
        _AvatarLight.SetActive(true);
        _AvatarCam.RenderNow();
        _AvatarLight.SetActive(false);
        Footballer.Shape(model, expression, 0);
        var picture = ((RenderTexture)_AvatarCam.Target).ReadBack();
        _AvatarCam.Target = usual;
        return picture;
    }
}
