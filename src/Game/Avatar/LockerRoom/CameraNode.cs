namespace Ostrelle.Game;

/// <summary>A named pose of a <see cref="CameraDolly"/>, with the flights to it and back.</summary>
public sealed class CameraNode
{
    public string _name = "";

    /// <summary>Takes the dolly's times and curves in place of its own.</summary>
    public bool useGlobalCurves;

    /// <summary>For authors; the dolly doesn't read these two.</summary>
    public bool lookAtTarget;
    public Vector3 lookAtTargetPosition;

    public Vector3 position;
    public Quaternion rotation = Quaternion.Identity;

    /// <summary>In seconds.</summary>
    public float inTime;
    public float outTime;
    public Curve inCurve;
    public Curve outCurve;

    public CameraNode() { }

    public CameraNode(string name) => _name = name;

    public string name => _name;

    /// <summary>In degrees.</summary>
    public Vector3 euler
    {
        get => Maths.ToEuler(rotation);
        set => rotation = Maths.FromEuler(value);
    }
}
