namespace Services;

/// <summary>Updates a database to the latest schema. Each step runs once and must not be changed after its release.</summary>
internal static class DatabaseSchema
{
    private static readonly string[] Steps = [CreateTables, MakeDamageSeen, LetMailWait];

    private const string CreateTables = """
        create table device (key text primary key, value text not null) without rowid;

        create table accounts (
          inDate text primary key, nickname text not null default '', guestId text unique, guestSecret text,
          platformAccount text unique, session text, groupUuid text, nightPush integer not null default 0, deleteAt text) without rowid;

        create table rows (
          number integer primary key, tableName text not null, owner text not null references accounts (inDate) on delete cascade,
          inDate text not null unique, id text, updatedAt text not null, names text not null, columns blob not null);
        create index rowsByOwner on rows (owner, tableName, id);

        create table scores (
          board text not null, owner text not null references accounts (inDate) on delete cascade,
          score integer not null, extraData text not null, primary key (board, owner)) without rowid;

        create table randomInformation (
          tableUuid text not null, owner text not null references accounts (inDate) on delete cascade,
          score integer not null, primary key (tableUuid, owner)) without rowid;

        create table claims (
          kind text not null, name text not null, owner text not null references accounts (inDate) on delete cascade,
          claimedAt text not null, primary key (kind, name, owner)) without rowid;

        create table cloudSaves (
          owner text not null references accounts (inDate) on delete cascade, collection text not null,
          content text not null, primary key (owner, collection)) without rowid;

        create table gameLogs (
          writtenAt text not null, owner text not null references accounts (inDate) on delete cascade,
          logType text not null, columns blob not null);
        create index gameLogsByDate on gameLogs (writtenAt);
        """;

    /// <summary>
    /// Makes damage detectable: rows get a digest, and other important values are repeated in an index, which the check compares with the
    /// table.
    /// </summary>
    private const string MakeDamageSeen = """
        alter table rows add column digest integer;
        create index deviceAgain on device (key, value);
        create index accountsAgain on accounts (inDate, nickname, guestSecret, session, groupUuid, deleteAt);
        create index claimsAgain on claims (name, kind, owner, claimedAt);
        """;

    /// <summary>Adds the time from which an account's mail counts, and the time at which the mail was last checked.</summary>
    private const string LetMailWait = """
        alter table accounts add column mailFrom text;
        alter table accounts add column mailSeenAt text;
        """;

    /// <exception cref="InvalidDataException">The version number is damaged.</exception>
    public static void Update(Database database)
    {
        long version = VersionOf(database);
        if (version < 0 || version > Steps.Length)
        {
            // The file contains the version twice. If the two differ, the file is damaged; if not, a newer game has written it.
            if (version != database.ReadValue<long>("pragma application_id"))
                throw new InvalidDataException($"version {version} was never written");
            throw new Refusal("400", "InitializeFail", "The saved data was written by a newer version of the game.", BackendRestriction.NewerData);
        }
        while (VersionOf(database) < Steps.Length)
            database.InTransaction(() => TakeStep(database));
    }

    private static int TakeStep(Database database)
    {
        // Another process may have carried out the step meanwhile.
        long version = VersionOf(database);
        return version == Steps.Length ? 0 : database.Execute(Steps[version]) + database.Execute($"pragma user_version = {version + 1}; pragma application_id = {version + 1}");
    }

    private static long VersionOf(Database database) => database.ReadValue<long>("pragma user_version");
}
