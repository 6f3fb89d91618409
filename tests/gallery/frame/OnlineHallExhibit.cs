using Vorrelund.Server;

namespace Vorrelund.Gallery;

/// <summary>The whole lobby at real servers, for a player of some weeks.</summary>
public class OnlineHallExhibit : OnlineExhibit
{
    private protected override void Prepare(Account account, WorldServer world) => new Goods(account).AddExperience(20000);

    protected override void OpenWindow() { }
}
