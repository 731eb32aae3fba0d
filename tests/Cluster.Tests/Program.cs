using Ostrelle.Cluster.Tests.Simulation;

// The test runner does not come here: this is for "tools/online-soak" and the bench.
if (args is ["soak", var players, var rounds]) Console.WriteLine(await Evening.PlayAsync(int.Parse(players), int.Parse(rounds)));
if (args is ["match-vs-one"]) Console.WriteLine(await Measurements.CompareWithOneAsync());
if (args is ["match-found", var searching]) Console.WriteLine(await Measurements.FindOpponentAsync(int.Parse(searching)));
