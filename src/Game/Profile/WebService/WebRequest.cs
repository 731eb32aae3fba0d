using System.Globalization;

namespace Ostrelle.Game;

public enum WebRequestType
{
    POST = 0, GET = 1,
}

/// <summary>
/// One call to the web service. Once executed it is signed, sent and watched by <see cref="WebRequestProcessor"/>
/// until its callback has had the answer.
/// </summary>
public sealed class WebRequest
{
    public const string mUUIDKey = Signature.PlayerHeader;
    public const string mContentTypeKey = "Content-Type";
    public const string mDataKey = "data";
    public const string mTimerKey = Signature.NonceHeader;
    public const string mGameIDKey = "Tolv-GameID";
    public const string mPlatformKey = "Tolv-Platform";
    public const string mSecureKey = Signature.DigestHeader;
    public const string mTokenKey = "Tolv-Token";
    public const string mAppVersionKey = "Tolv-AppVer";
    public const string mBuddyCodeKey = "Tolv-BuddyCode";
    public const string mDeviceKey = Signature.KeyHeader;

    private const string FormType = "application/x-www-form-urlencoded";

    /// <summary>What the player goes by in place of ids that were refused: other requests may have been under way with them.</summary>
    private static readonly Dictionary<string, string> mNextIDs = [];

    private readonly bool mIsSecret;
    private readonly bool mIsScrambled;
    private WSConfig mConfig;
    private string mURL;
    private string mData = "{}";
    private WebServiceEventHandler mEvent;
    private Transfer mWWWObj;
    private WebRequestType mRequestType = WebRequestType.GET;
    private object mUserData;
    private List<(string Name, string Value)> mHeaders;
    private int mRetryCount;
    private int mMaxRetries = 3;
    private float mTimer = 60;
    private bool mInternalTimeOut;

    public WebRequest(string inURL, WebServiceEventHandler inEvent, object inUserData)
    {
        mURL = inURL;
        mEvent = inEvent;
        mUserData = inUserData;
        mConfig = WebServiceConfig.GetConfig(inURL);
        mIsSecret = inURL == WebService.AwardAddress;
        mIsScrambled = inURL == ProductConfig.pInstance.GlobalLeaderboard;
    }

    /// <summary>Two hosts for developers; the preferences "wsdbg" and "wsalt" send all requests there, once the host is set.</summary>
    public static string DeveloperHost { get; set; } = "";

    public static string AlternativeHost { get; set; } = "";

    /// <summary>While a callback hears of an error: the service has said no. After any other one nobody knows whether it has done what it was asked.</summary>
    public static bool IsRefusal { get; private set; }

    public WSConfig pConfig => mConfig;

    /// <summary>The request's own headers, in the order in which they were added.</summary>
    public List<(string Name, string Value)> pHeaders => mHeaders ??= [];

    /// <summary>Whether a change of scene may drop the request.</summary>
    public bool pCanBeKilled { get; set; } = true;

    /// <summary>Changes more than the player's own things, which takes the operator's key.</summary>
    public bool pConcernsOthers { get; init; }

    /// <summary>The address under which awards are added is a password and has no business in a log.</summary>
    private string LogName => mIsSecret ? "the award address" : mURL;

    public void AddUUID(string inID) => AddParam(mUUIDKey, inID);

    public void AddParam(string inKey, string inValue) => pHeaders.Add((inKey, inValue ?? ""));

    public void AddData(string inData)
    {
        if (string.IsNullOrEmpty(inData)) ZVDebug.LogWarning("Trying to post null/empty data.", Mask.WebService);
        else mData = inData;
    }

    /// <summary>Signs and sends the request; a retry comes here again and gets a new signature.</summary>
    public void Execute(WebRequestType inType)
    {
        if (Preferences.Has("wsdbg")) mURL = Redirect(DeveloperHost);
        if (Preferences.Has("wsalt")) mURL = Redirect(AlternativeHost);
        WebRequestProcessor.AddRequest(this);
        ZVDebug.Log(Mask.WebService, $"WebService calling : {LogName}");
        mRequestType = inType;
        var headers = ComposeHeaders(WebService.pTicks.ToString(CultureInfo.InvariantCulture));
        if (mConfig is not null) (mMaxRetries, mTimer) = (mConfig.RetryCount, mConfig.TimeOut);
        else ZVDebug.LogWarning("Config not found for : " + LogName);
        mWWWObj = inType == WebRequestType.GET
            ? Transfer.Get(mURL, headers)
            : Transfer.Post(mURL, headers, [(mContentTypeKey, FormType), (mDataKey, mData)]);
    }

    /// <summary>Forgets the request if it may be forgotten; its callback never hears of it.</summary>
    public bool Kill()
    {
        if (!pCanBeKilled) return false;
        Dispose();
        return true;
    }

    public void Dispose()
    {
        mWWWObj = null;
        mConfig = null;
        mURL = null;
        mData = null;
        mEvent = null;
        mUserData = null;
        mHeaders = null;
    }

    public static string GetMd5Hash(string inText) => FileUtilities.GetMD5OfText(inText);

    /// <summary>Whether the answer is there or the time is up. Counts game time, so it stands still with the game.</summary>
    internal bool IsDone()
    {
        mTimer -= Clock.Delta;
        if (mTimer > 0) return mWWWObj is { IsDone: true };
        var limit = mConfig is null ? "" : " (" + mConfig.TimeOut.ToString(CultureInfo.InvariantCulture) + ") ";
        ZVDebug.LogError("Internal Time out : " + limit + LogName);
        mInternalTimeOut = true;
        return true;
    }

    internal void Complete()
    {
        var isAnswered = !mInternalTimeOut && mWWWObj.Error.Length == 0;
        string data = null;
        var response = isAnswered ? ZVWebResponse.Read(mWWWObj.Text, out data) : null;
        if (!mInternalTimeOut && mRetryCount != mMaxRetries && (!isAnswered || response is { message: Signature.Refusal } && TakeNewId()))
        {
            mRetryCount++;
            ZVDebug.LogWarning("Warning! WebService Failed : " + LogName + ", Retrying " + mRetryCount, Mask.WebService);
            Execute(mRequestType);
            return;
        }
        if (isAnswered) Answer(response, data);
        else
        {
            var error = mInternalTimeOut ? "ZV system internal error : Timed out" : mWWWObj.Error;
            ZVDebug.LogError("Error! WebService Failed : " + LogName + " Error : " + error, Mask.WebService);
            Tell(WebServiceEvent.ERROR, error);
        }
        Dispose();
    }

    /// <summary>Whoever comes to a service with an id first has it there. The player goes on under another one, which nobody has seen yet.</summary>
    private bool TakeNewId()
    {
        var index = pHeaders.FindIndex(static header => header.Name == mUUIDKey);
        if (index < 0) return false;
        var refused = pHeaders[index].Value;
        if (!mNextIDs.TryGetValue(refused, out var next))
        {
            next = refused == Device.Id ? Device.TakeNewId() : refused == FacebookManager.pUserID ? FacebookManager.Network.TakeNewId() : null;
            if (next is null) return false;
            mNextIDs[refused] = next;
            UserData.ChangeID(refused, next);
        }
        pHeaders[index] = (mUUIDKey, next);
        // A profile names its player.
        mData = mData.Replace(refused, next);
        return true;
    }

    private void Answer(ZVWebResponse response, string data)
    {
        ZVDebug.Log(Mask.WebService, $"WebService Complete : {LogName}, {mWWWObj.Text.Length} characters");
        if (mIsScrambled) data = Utilities.DecryptAndDecode(data ?? "") is { Length: > 0 } board ? board : null;
        if (response is { code: 200 } && data is not null)
        {
            Tell(WebServiceEvent.COMPLETE, data);
            return;
        }
        if (response is not { code: ZVWebResponse.Expected }) ZVDebug.LogError("WebService Error!! " + LogName + " :->" + response);
        IsRefusal = response is not (null or { code: 200 or ZVWebResponse.TooMuch });
        Tell(WebServiceEvent.ERROR, response is null or { code: 200 } ? "Empty response" : response.message);
        IsRefusal = false;
    }

    /// <summary>A caller who fails over his answer must not get it again, nor keep others from theirs.</summary>
    private void Tell(WebServiceEvent inEvent, string inData)
    {
        try
        {
            mEvent?.Invoke(inEvent, inData, mUserData);
        }
        catch (Exception e)
        {
            ZVDebug.LogException(e);
        }
    }

    private List<(string, string)> ComposeHeaders(string inNonce)
    {
        List<(string, string)> headers = [(mContentTypeKey, FormType), (mTimerKey, inNonce)];
        foreach (var (name, value) in pHeaders)
            if (name == mUUIDKey) headers.Add((mSecureKey, Signature.Compute(value, WebService.pSecret, inNonce)));
        headers.Add((mGameIDKey, ProductSettings.pInstance._AppName));
        headers.Add((mPlatformKey, WebService.mCurrentPlatform));
        headers.Add((mAppVersionKey, ProductSettings.GetProductVersion()));
        headers.Add((mBuddyCodeKey, UserData.pBudyCode ?? ""));
        headers.AddRange(pHeaders);
        foreach (var (name, value) in pHeaders)
            if (name == mUUIDKey) headers.Add((mDeviceKey, IsOwn(value) && !IsOperators ? Device.Key : WebService.OperatorKey));
        return headers;
    }

    private bool IsOperators => pConcernsOthers && WebService.OperatorKey.Length > 0;

    /// <summary>Developers' tools also speak for others.</summary>
    private static bool IsOwn(string inID) => inID == Device.Id || inID.Length == 0 || inID == Utilities.GetUUID() || inID == FacebookManager.pUserID;

    private string Redirect(string inHost) => inHost.Length == 0 ? mURL : inHost + "/" + Path.GetFileNameWithoutExtension(mURL);
}
