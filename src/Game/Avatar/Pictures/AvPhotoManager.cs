using System.Collections;

namespace Ostrelle.Game;

/// <summary>Takes portraits of avatars, one at a time. Whoever is photographed stands where he stood again afterwards.</summary>
public sealed class AvPhotoManager : Singleton<AvPhotoManager>
{
    private const int Size = 256;

    /// <summary>So long the photographer waits for clothes that are still on their way.</summary>
    private const float Patience = 1;

    /// <summary>So often he is called to the mark when other screens need him at the same moment.</summary>
    private const int Tries = 5;

    private static readonly string[] distractions = ["Blink", "LookRight", "LookUp"];

    /// <summary>Sees the head of whoever stands on the mark; it is off between pictures.</summary>
    [Optional] public Camera _AvatarCam;

    /// <summary>Holds lights and air that are there only for the picture.</summary>
    [Optional] public SceneObject _AvatarLight;
    [Optional] public Transform _AvatarMarkerPostion;
    public string _IdleAnimation = "Idle1";

    private bool isBusy;

    /// <summary>Always calls back: with none when there is nobody to take a picture of.</summary>
    public void TakeAvatarPic(IAligner aligner, Action<Texture> callback)
    {
        if (_AvatarCam && aligner is not null && aligner.pGameObject) StartRoutine(TakePicture(aligner, callback));
        else callback?.Invoke(null);
    }

    protected override void OnWake()
    {
        RegisterSingleton(this);
        if (!_AvatarCam) return;
        _AvatarCam.Enabled = false;
        _AvatarLight.SetActive(false);
        if (!_AvatarCam.Target) _AvatarCam.Target = new RenderTexture(Size, Size) { Name = "Render Texture for " + Name };
    }

    private IEnumerator TakePicture(IAligner aligner, Action<Texture> callback)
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
                var (place, turn) = (model.Transform.Position, model.Transform.Rotation);
                model.SetActive(true);
                aligner.PlayAnimation(_IdleAnimation);
                model.Transform.SetWorldPose(_AvatarMarkerPostion.Position, _AvatarMarkerPostion.Rotation);
                var attention = model.Get<Attention>();
                if (attention) attention.Enabled = false;
                yield return Wait.EndOfFrame;
                if (!model) yield break;
                // Another screen may have placed or hidden him for itself in this very frame.
                var isOnMark = Vector3.Distance(model.Transform.Position, _AvatarMarkerPostion.Position) < 0.01f;
                if (isOnMark && model.Active) picture = Shoot(model);
                if (attention) attention.Enabled = true;
                if (!isOnMark || aligner.pCurrentPositionMode != mode) continue;
                wasActive &= model.ActiveSelf;
                aligner.SetPositionMode(mode);
                model.Transform.SetWorldPose(place, turn);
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
    private Texture Shoot(SceneObject model)
    {
        foreach (var distraction in distractions) Footballer.Shape(model, distraction, 0);
        Footballer.Shape(model, "Smile", 70);
        _AvatarLight.SetActive(true);
        _AvatarCam.RenderNow();
        _AvatarLight.SetActive(false);
        Footballer.Shape(model, "Smile", 0);
        return ((RenderTexture)_AvatarCam.Target).ReadBack();
    }
}
