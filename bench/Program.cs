using System.Globalization;
using System.Reflection;
using Ostrelle.Bench;

if (VirtualScreen.IsNeeded) return VirtualScreen.RunAgain(args);

// Runs every figure of this program, or those named on the command line, and prints a line for each.
CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
ComponentTypes.Register(typeof(Startup).Assembly);
ClassState.Capture(typeof(Startup).Assembly);

var figures = Assembly.GetExecutingAssembly().GetTypes()
    .Where(static t => t.IsSubclassOf(typeof(Figure)) && !t.IsAbstract)
    .Select(static t => (Figure)Activator.CreateInstance(t)!)
    .OrderBy(static f => f.Name, StringComparer.Ordinal)
    .ToList();
var unknown = args.Except(figures.Select(static f => f.Name)).ToList();
foreach (var name in unknown) Console.Error.WriteLine($"There is no figure '{name}'. Known: {string.Join(", ", figures.Select(static f => f.Name))}");

var failures = unknown.Count;
foreach (var figure in figures.Where(f => args.Length == 0 || args.Contains(f.Name)))
{
    ClassState.Reset();
    // Only figures are wanted, not what the game complains of where a part of it runs by itself.
    Log.ToConsole = false;
    try
    {
        Console.WriteLine($"{figure.Name}: {figure.Measure():0.###} (aim: {figure.Aim:0.###})");
    }
    catch (Exception e)
    {
        failures++;
        Console.WriteLine($"{figure.Name}: failed, {e.Message} (aim: {figure.Aim:0.###})");
    }
}
return failures == 0 ? 0 : 1;
