/*
 * Compares the remote methods found in the game's assembly by reflection with a written table of
 * who may call them. Methods are grouped by declaring type, permitted caller and the describing
 * mark, and each group becomes one row. A method that is added, removed, renamed or opened to
 * other callers therefore fails the test until the table is changed on purpose.
 */
using System.Reflection;

namespace Oathfield.Tests;

public sealed class RemoteRightsTests
{
    /// <summary>
    /// Who may call what. A method that anyone may call has to check its sender and its arguments itself; one that describes, and is
    /// repeated to late joiners when its caller has long left, must do nothing else.
    /// </summary>
    private const string Rights = """
        SiegeEngine Owner: CreateProjectileNet FireNet LoadNet LoadedNet
        sc_bomb Anyone: DamageNet
        sc_bomb Master: ExplosionNet
        sc_game Anyone: AddKillsListNet AttackArcherFake VoteNet VotePlusNet
        sc_game Master: StartModALL VoteWindowNet WinnerNet WinnerRoundNet
        sc_horse Anyone: DamageALLNet DamageNet SetOwnerNet SetViewIDNet
        sc_man Anyone: DamageNet HitDirectionNet HitVisualNet RequestParamsNet ShieldDamageNet
        sc_man Owner: HitWeaponVisualNet
        sc_man OwnerOrMaster describes: SendParamsNet
        sc_man OwnerOrMaster: ActionNet DestroyObjectNet SetPlayerInfoNet TakeObjectBombNet TakeObjectFlagNet TakeObjectOwnerNet
        sc_net_work Anyone: InfoAddNet
        sc_player_info Anyone: RequestParamsNet
        sc_player_info Master: BanForeverNet BanMinNet BanNet DestroyObjectNet KillNet NV_K_Net ResetNet RestartNet SVNet
            SV_B01_Net SV_B02_Net SV_B03_Net SV_D01_Net SV_D02_Net SV_D03_Net SV_K01_Net SV_K02_Net SV_K03_Net StartRoundNet
            UnBanNet
        sc_player_info Owner describes: SendParamsNet
        sc_siege Anyone: DamageNet SetOwnerNet SetViewIDNet
        sc_siege Owner: LoadSoundNet
        sc_siege_new Anyone: DamageNet SetViewIDNet
        sc_siege_new Owner: DeathNet
        sc_unit OwnerOrMaster: DestroyObjectNet
        """;

    [Fact]
    public void RemoteMethodsAreOpenToThoseWhoNeedThemAndToNobodyElse()
    {
        // DeclaredOnly lists a method under the type that declares it, so those of SiegeEngine are
        // not repeated for types derived from it.
        const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        var found = typeof(sc_game).Assembly.GetTypes()
            .SelectMany(type => type.GetMethods(Own))
            .Where(method => method.IsDefined(typeof(RemoteAttribute)))
            .GroupBy(
                method => method.GetCustomAttribute<RemoteAttribute>() is var mark
                    ? $"{method.DeclaringType!.Name} {mark!.Caller}{(mark.Describes ? " describes" : "")}" : "",
                method => method.Name,
                (who, names) => $"{who}: {string.Join(' ', names.Order(StringComparer.Ordinal))}")
            .Order(StringComparer.Ordinal);
        // Line breaks do not matter but order does: rows and names must stand in ordinal order.
        // Capitals come before small letters, so SV_K03_Net precedes StartRoundNet, and a space
        // comes before a colon, so a "describes" row precedes the plain one.
        Assert.Equal(Words(Rights), Words(string.Join(' ', found)));

        // A null separator splits at any white space, so a long row may be wrapped and indented
        // freely.
        static string[] Words(string table) => table.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
    }
}
