/*
 * Takes over NetworkView as it stands, under the game's own name.
 */
namespace Ostrelle.Game;

public class ZVNetworkView : NetworkView;
