namespace Ostrelle.Game;

/// <summary>Marks an object whose data assets have texts to translate.</summary>
public sealed class DataAssetLocInitializer : Component;
