using Ostrelle.Game.Tests;

// The test runner does not come here: these are the games that tests start and kill.
if (args is ["save", var folder]) ProfileSaver.Run(folder);
if (args is ["buy", var buyersFolder]) KilledBuyer.Run(buyersFolder);
