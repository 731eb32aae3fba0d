/*
 * Extension methods that search a string array, with -1 for a null array, and test a text's shape
 * or characters.
 */
using System.Text.RegularExpressions;

namespace Ostrelle.Game;

public static partial class Extentions
{
    public static int indexOf(this string[] str, string item) => str is null ? -1 : Array.IndexOf(str, item);

    public static bool IsEmail(this string str) => Email().IsMatch(str);

    /// <summary>Anything but lower-case letters and digits.</summary>
    public static bool HasSpecialCharacter(this string str) => str.Any(static c => !char.IsAsciiLetterLower(c) && !char.IsAsciiDigit(c));

    /// <summary>
    /// The closing \z, unlike $, also refuses a line break at the end.
    /// </summary>
    [GeneratedRegex(@"^[\w!#$%&'*+\-/=?^_`{|}~]+(\.[\w!#$%&'*+\-/=?^_`{|}~]+)*@(([\w\-]+\.)+[a-zA-Z]{2,4}|[0-9]{1,3}(\.[0-9]{1,3}){3})\z")]
    private static partial Regex Email();
}
