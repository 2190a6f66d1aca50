namespace Film;

/// <summary>
/// Something in a film that a player would stumble over: the numbers of the frames before, in and after it, counted from 0, and its place
/// in cells.
/// </summary>
internal readonly record struct Moment(string What, int Before, int At, int After, int Cells, int Left, int Top, int Right, int Bottom);
