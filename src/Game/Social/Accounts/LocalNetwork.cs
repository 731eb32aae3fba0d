using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Ostrelle.Game;

/// <summary>
/// A social network that lies in a file: "SocialNetwork.json" holds its answers by the paths under which they are asked for,
/// that is the player's friends there and what they want of him. He himself isn't in it: each has an account of his own, or
/// all players of a service would be the same person.
/// </summary>
public sealed class LocalNetwork : ISocialNetwork
{
    private const string FileName = "SocialNetwork.json";

    /// <summary>The preference with the name under which the player has logged in.</summary>
    private const string Account = "SocialAccount";

    private readonly List<Action> waiting = [];
    private JsonObject answers;

    public string ApplicationID => "ostrelle";

    public SocialToken Token { get; private set; } = Preferences.Has(Account) ? MakeToken() : null;

    /// <summary>The preference with the account's id. One service must not talk the player out of the id by which his friends know him on another one.</summary>
    internal static string AccountId => $"SocialAccountID {Device.Service}";

    private static bool IsAvailable => GameDataConfig.GetBool("HasSocialNetwork", true);

    /// <summary>Drawn at random, so that nobody knows it who could take it before. The profile tells it to who was connected before it was kept here.</summary>
    private static string UserID
    {
        get
        {
            if (Preferences.GetText(AccountId) is { Length: > 0 } kept) return kept;
            var profile = UserData.pInstance ?? UserData.Read(Preferences.GetText(UserData.SaveKey));
            return Keep(profile?.FBID is { Length: > 0 } named ? named : Draw());
        }
    }

    public void LogIn(IReadOnlyList<string> permissions, Action<SocialResult> callback)
    {
        if (!IsAvailable) Answer(callback, new SocialResult(""));
        else SocialDialog.Ask("social_login_title", "social_login_msg", UserData.GetName(), name =>
        {
            if (name is not null)
            {
                Preferences.Set(Account, name);
                Preferences.Save();
                Token = MakeToken();
            }
            Answer(callback, new SocialResult("", IsCancelled: name is null));
        });
    }

    public void LogOut()
    {
        Preferences.Delete(Account);
        Preferences.Save();
        Token = null;
    }

    public string TakeNewId()
    {
        Keep(Draw());
        Token = MakeToken();
        return Token.UserID;
    }

    public void Query(string path, Action<SocialResult> callback) => WhenLoaded(() =>
    {
        var name = path.Split('?')[0];
        var answer = name == "me" ? DescribePlayer() : answers?[name];
        Answer(callback, answer is null ? new SocialResult("", "The social network can't answer") : new SocialResult(answer.ToJsonString()));
    });

    /// <summary>Requests are all that can be deleted.</summary>
    public void Delete(string path, Action<SocialResult> callback) => WhenLoaded(() =>
    {
        if (answers?["me/apprequests"]?["data"] is JsonArray requests) requests.RemoveAll(request => (string)request?["id"] == path);
        Answer(callback, new SocialResult("true"));
    });

    public void SendRequest(
        string title, string message, IReadOnlyList<string> receivers, int? mostReceivers, string data, Action<SocialResult> callback) =>
        SocialDialog.Ask(title, message, null, answer => Answer(callback, answer is null
            ? new SocialResult("", IsCancelled: true)
            : new SocialResult(Json.Write(new Dictionary<string, object> { ["to"] = receivers.Take(mostReceivers ?? int.MaxValue) }))));

    public void GetAppLink(Action<SocialResult> callback) => Answer(callback, new SocialResult(GameDataConfig.GetString("FBShareUrl", "")));

    /// <summary>Nobody reads what is posted here, so the link goes to the clipboard, from where it can be posted anywhere.</summary>
    public void ShareLink(string address, string title, string description, string picture, Action<SocialResult> callback)
    {
        Application.Clipboard = $"{title}\n{description}\n{address}";
        NotificationPanel.ShowUI(Localization.Get("link_copied"));
        Answer(callback, new SocialResult("{}"));
    }

    /// <summary>The token proves nothing: the web service knows the player by his device's key.</summary>
    private static SocialToken MakeToken() => new(UserID, "local", DateTime.MaxValue);

    /// <summary>Numbers are the ids of social accounts.</summary>
    private static string Draw() => (20_000_000_000_000_000 + BinaryPrimitives.ReadUInt64BigEndian(RandomNumberGenerator.GetBytes(8)) % 900_000_000_000_000).ToString();

    private static string Keep(string id)
    {
        Preferences.Set(AccountId, id);
        Preferences.Save();
        return id;
    }

    private static void Answer(Action<SocialResult> callback, SocialResult result) => Notices.Add(() => callback(result));

    /// <summary>The file's currency is the player's.</summary>
    private JsonObject DescribePlayer() => new()
    {
        ["id"] = UserID, ["first_name"] = Preferences.GetText(Account), ["currency"] = answers?["currency"]?.DeepClone(),
    };

    private void WhenLoaded(Action action)
    {
        if (answers is not null)
        {
            action();
            return;
        }
        waiting.Add(action);
        if (waiting.Count == 1) ResourceManager.Load<string>(FileName, OnLoaded, dontDestroyOnLoad: true);
    }

    private void OnLoaded(string text)
    {
        if (text is not null) answers = Read(text);
        var actions = waiting.ToArray();
        waiting.Clear();
        foreach (var action in actions) action();
    }

    /// <summary>Pictures of people lie with the web service.</summary>
    private static JsonObject Read(string text)
    {
        try
        {
            return JsonNode.Parse(text.Replace("{service}", ProductConfig.ServiceAddress)) as JsonObject;
        }
        catch (JsonException e)
        {
            ZVDebug.LogException(e);
            return null;
        }
    }
}
