using System.Net.Sockets;
using Npgsql;
using Ostrelle.Backend;
using Ostrelle.Backend.Storage;
using Ostrelle.Cluster;

// The service on PostgreSQL, alone or as one of several that players see as one.
try
{
    await using var member = await Member.StartAsync(MemberOptions.Read(args));
    await member.Service.WaitForEndAsync();
    return 0;
}
catch (Exception e) when (e is SettingException or NewerDatabaseException or NpgsqlException or StackExchange.Redis.RedisException or SocketException or IOException)
{
    Console.Error.WriteLine(e.Message);
    return 1;
}
