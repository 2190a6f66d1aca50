using System.Reflection;
using Engine;

// Reads all content and names every mistake; ends with 1 when there is one.
// With --manual FILE it writes the authors' manual instead: every class and field that content files can name.
Assembly.Load("Game");
if (args is ["--manual", var file])
{
    var manual = new Manual();
    File.WriteAllText(file, manual.Text);
    foreach (string field in manual.WithoutSentence) Console.WriteLine($"{field} has no sentence");
    return 0;
}
if (args.Length > 0)
{
    Console.Error.WriteLine("check [--manual FILE]");
    return 2;
}

var faults = Content.Check();
foreach (var fault in faults) Console.WriteLine(fault);
Console.WriteLine(faults.Count == 0 ? "All content is sound." : faults.Count == 1 ? "1 mistake." : $"{faults.Count} mistakes.");
return faults.Count == 0 ? 0 : 1;
