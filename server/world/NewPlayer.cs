namespace Vorrelund.Server;

/// What somebody finds who has just chosen a name.
internal static class NewPlayer
{
    internal static void Equip(Account account)
    {
        var player = account.Player!;
        player.Characters = [new Character { Kind = Defines.DEFAULT_CHARACTER_KIND_1 }, new Character { Kind = Defines.DEFAULT_CHARACTER_KIND_2 }];
    }
}
