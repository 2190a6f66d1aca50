using Film;

// Names what a player would stumble over in a film of the game, the largest first, and saves a picture of each such moment beside it.
if (args is not [var file, var size] || size.Split('x') is not [var width, var height])
{
    Console.Error.WriteLine("film FILE WIDTHxHEIGHT");
    return 2;
}
var film = new Film.Film(file, int.Parse(width), int.Parse(height));
var moments = new Blinks(film).Find().Concat(Dips.Find(film)).OrderByDescending(static m => m.Cells).ToList();
foreach (var moment in moments)
{
    string name = FormattableString.Invariant($"{moment.At / (double)Film.Film.FramesPerSecond:000.00} {moment.What} {moment.Cells}");
    Console.WriteLine($"{name}, {moment.After - moment.At} frames");
    film.Save(moment, Path.Combine(Path.GetDirectoryName(Path.GetFullPath(file))!, $"{name}.png"));
}
Console.WriteLine($"{film.Length / Film.Film.FramesPerSecond} seconds, {moments.Count} moments to look at");
return moments.Count == 0 ? 0 : 1;
