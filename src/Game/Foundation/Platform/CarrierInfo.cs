/*
 * Answers with empty text, not null, so callers needn't check for it.
 */
namespace Ostrelle.Game;

public static class CarrierInfo
{
    public static string GetCarrierName() => "";

    public static string GetIsoCountryCode() => "";
}
