using System.Collections;

namespace Ostrelle.Game;

/// <summary>
/// Moves a camera between named poses: in to one of them, and out from there to the default one. Flights take real time,
/// so that neither slow motion nor a pause holds them up.
/// </summary>
public sealed class CameraDolly : Component
{
    public Transform camTransform;
    public List<CameraNode> nodes = [];

    /// <summary>-1 for none yet; the first one then counts.</summary>
    public int _defaultNode = -1;

    /// <summary>For nodes that use them, or have no curve of their own. Times are in seconds.</summary>
    public float globalInTime;
    public float globalOutTime;
    public Curve globalInCurve;
    public Curve globalOutCurve;

    /// <summary>Told the name of the node.</summary>
    public readonly Signal<string> TruckInComplete = new();
    public readonly Signal<string> TruckOutComplete = new();

    private CameraNode _node;

    public string currentNodeName { get; private set; } = "";

    public bool isAnimating { get; private set; }

    public bool hasNode => _node is not null;

    public int Length => nodes.Count;

    /// <summary>None when there are no nodes.</summary>
    public CameraNode defaultNode => this[Math.Max(_defaultNode, 0)];

    public float inTime => _node is { useGlobalCurves: false } ? _node.inTime : globalInTime;

    public float outTime => _node is { useGlobalCurves: false } ? _node.outTime : globalOutTime;

    public Curve inCurve => CurveOf(_node?.inCurve, globalInCurve);

    public Curve outCurve => CurveOf(_node?.outCurve, globalOutCurve);

    public CameraNode this[int index] => index >= 0 && index < nodes.Count ? nodes[index] : null;

    public CameraNode this[string name] => this[IndexOf(name)];

    public int IndexOf(CameraNode node) => nodes.IndexOf(node);

    public int IndexOf(string name) => nodes.FindIndex(node => node.name == name);

    public bool ContainsKey(string name) => IndexOf(name) >= 0;

    public void Add(string name)
    {
        nodes.Add(new CameraNode(name));
        if (nodes.Count == 1 || _defaultNode < 0) _defaultNode = 0;
    }

    /// <summary>The index of the default node stays as it is.</summary>
    public void RemoveAt(int index) => nodes.RemoveAt(index);

    public void SetDefault(CameraNode node) => SetDefault(IndexOf(node));

    public void SetDefault(int index) => _defaultNode = index;

    /// <summary>Flies from wherever the camera is to a node.</summary>
    public void TruckIn(string id, Action OnComplete = null)
    {
        if (!IsThere(this[id])) return;
        currentNodeName = id;
        var end = _node = this[id];
        StartRoutine(Fly((camTransform.Position, camTransform.Rotation), end, inTime, inCurve, () =>
        {
            TruckInComplete.Raise(end.name);
            OnComplete?.Invoke();
        }));
    }

    /// <summary>Flies from the node back to the default one.</summary>
    public void TruckOut(Action OnComplete = null)
    {
        if (!IsThere(_node)) return;
        var start = _node;
        currentNodeName = defaultNode.name;
        StartRoutine(Fly((start.position, start.rotation), defaultNode, outTime, outCurve, () =>
        {
            TruckOutComplete.Raise(start.name);
            OnComplete?.Invoke();
            if (_node == start) _node = null;
        }));
    }

    /// <summary>Puts the camera at the default node.</summary>
    public void Reset()
    {
        if (defaultNode is { } node && camTransform) camTransform.SetWorldPose(node.position, node.rotation);
    }

    /// <summary>Ends all flights where they are.</summary>
    public void DeInit(bool reset = false)
    {
        if (reset) Reset();
        StopAllRoutines();
        _node = null;
        isAnimating = false;
    }

    protected override void OnWake() => Reset();

    private static bool IsThere(CameraNode node)
    {
        if (node is null) ZVDebug.LogWarning("Dolly node is null.");
        return node is not null;
    }

    private Curve CurveOf(Curve own, Curve common)
    {
        if (_node is null) return new Curve();
        return (_node.useGlobalCurves ? null : own) ?? common ?? new Curve();
    }

    private IEnumerator Fly((Vector3 Position, Quaternion Rotation) start, CameraNode end, float length, Curve curve, Action arrive)
    {
        isAnimating = true;
        var begin = Clock.RealTime;
        for (float elapsed; (elapsed = Clock.RealTime - begin) < length;)
        {
            var share = Math.Clamp(curve.At(elapsed / length), 0, 1);
            camTransform.SetWorldPose(Vector3.Lerp(start.Position, end.position, share), Quaternion.Lerp(start.Rotation, end.rotation, share));
            yield return null;
        }
        camTransform.SetWorldPose(end.position, end.rotation);
        isAnimating = false;
        arrive();
    }
}
