namespace Film;

/// <summary>Something that a player would stumble over: three frames that tell it, counted from 0, and the place in the film's cells.</summary>
internal readonly record struct Moment(string What, int Before, int At, int After, int Cells, int Left, int Top, int Right, int Bottom);
