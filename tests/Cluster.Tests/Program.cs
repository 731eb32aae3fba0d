using Ostrelle.Cluster.Tests.Simulation;

// The test runner does not come here.
if (args is ["soak", var players, var rounds]) Console.WriteLine(await Evening.PlayAsync(int.Parse(players), int.Parse(rounds)));
