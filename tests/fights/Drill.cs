using Vorrelund.Server;

namespace Vorrelund.Tests;

/// <summary>A match in which nothing happens by itself: the player stands in a clearing, and the bots stand blind where they are.</summary>
internal sealed class Drill : IDisposable
{
    private const float ForEver = 9999, Clearing = 22;

    private readonly Vector2 mMiddle;
    private int mPlaced;

    public Drill(BattleMode mode = BattleMode.BM_SURVIVAL_SOLO, int players = 1, Action<PlayerRecord>? prepare = null)
    {
        Match = new Match(mode, seed: 1, pace: 1, players, prepare);
        mMiddle = Match.AtServer(battle =>
        {
            foreach (var bot in battle.Bots) Freeze(bot);
            return Enumerable.Range(0, 100000).Select(_ => battle.Map.FindPosition(default, 300, battle.Random) ?? default).First(position =>
                Enumerable.Range(0, 180).All(step => battle.Field.IsFree(position, position + Flat.Direction(step * 2) * Clearing)
                    && battle.Map.IsWalkable(position + Flat.Direction(step * 2) * (step % 20)))
                && !battle.Vehicles.All.Any(vehicle => vehicle.Ground.To(position) < 2 * Clearing)
                && !battle.Loots.All.Any(loot => loot.Position.To(position) < Clearing));
        });
        MovePlayer(mMiddle);
    }

    public Match Match { get; }
    public Guest Guest => Match.Guest;
    public ServerPlayer Player => Guest.Player;

    public void Dispose() => Match.Dispose();

    /// <summary>Gives the player one skin for each item that has any, with the attributes that luck gives it.</summary>
    public static void WearEverySkin(PlayerRecord player)
    {
        var skins = SkinDataManager.Instance.GetDataList().Values.OrderByDescending(skin => skin.mQuality);
        foreach (var (i, skin) in skins.DistinctBy(skin => (skin.mApplicableType, skin.mApplicableKind)).Index())
        {
            player.Skins.Add(Skins.Make(5000 + (uint)i, skin.mKind));
            player.WornSkins.Add(new WornSkin { Character = player.SelectedCharacter, Skin = player.Skins[^1].Id });
        }
    }

    // ---------- places

    public void MovePlayer(Vector2 position, Guest? guest = null)
    {
        var player = (guest ?? Guest).Player;
        Match.AtServer(battle =>
        {
            player.Teleport(position);
            battle.Broadcast(player.WriteStatus(new ServerPacket(NetMessage.MSG_UNIT_CHEAT_FIX).U32(player.UnitId)));
        });
        Match.Wait(1);      // until the camera is there, too
    }

    public void Place(ServerBot bot, Vector2 position) => Match.AtServer(_ =>
    {
        bot.Teleport(position);
        bot.Teleport();
    });

    /// <summary>Places an enemy so far away: each time another one, in another direction.</summary>
    public ServerBot PlaceBot(float distance, params (ItemType Type, uint Kind)[] gear)
        => PlaceBot(Player.Ground + Flat.Direction(mPlaced * 77) * distance, gear);

    public ServerBot PlaceBot(Vector2 position, params (ItemType Type, uint Kind)[] gear)
    {
        var bot = Match.Truth.Bots.Where(bot => bot.IsEnemyOf(Player)).ElementAt(mPlaced++);
        Place(bot, position);
        foreach (var (type, kind) in gear) Give(bot, type, kind);
        Match.Wait(0.1f);
        return bot;
    }

    /// <summary>Puts the bot out of the way, and the player back to the middle.</summary>
    public void Dismiss(ServerBot bot)
    {
        Place(bot, mMiddle + Flat.Direction(mPlaced * 5) * 90);
        MovePlayer(mMiddle);
    }

    private static void Freeze(ServerBot bot)
    {
        bot.Dazzle(ForEver);
        bot.Perks.Slow(1, ForEver);
    }

    public void Wake(ServerBot bot, (ItemType Type, uint Kind) weapon)
    {
        Match.AtServer(_ => bot.Dazzle(0.01f));
        Give(bot, weapon.Type, weapon.Kind);
    }

    // ---------- items

    private Item Give(ServerUnit unit, ItemType type, uint kind) => Match.AtServer(battle =>
    {
        var item = battle.Items.Make(type, kind);
        Assert.True(unit.Inventory.PickUp(battle.Loots.Lay(unit.Ground, [item]), 0, ServerInventory.FindAddress(item)));
        return item;
    });

    /// <summary>Gives the player an item, and returns when he has drawn it.</summary>
    public Item Arm(ItemType type, uint kind, Guest? guest = null)
    {
        guest ??= Guest;
        var item = Give(guest.Player, type, kind);
        Match.Wait(0.1f);
        guest.Strike(Key.Digit1 + ServerInventory.FindAddress(item).Pos);
        Match.Until(() => guest.Player.Operators.Armed == item && guest.Player.Operators.Current.IsDrawn, $"he draws {item.GetName()}", seconds: 2);
        return item;
    }

    public ServerLoot Lay(ItemType type, uint kind, uint? count = null)
    {
        var loot = Match.AtServer(battle =>
        {
            var item = battle.Items.Make(type, kind);
            item.SetCount(count ?? item.GetCount());
            return battle.Loots.Lay(Player.Ground, [item]);
        });
        Match.Check();
        return loot;
    }

    public void PickUp(ItemType type, uint kind, SlotAddress to, uint? count = null)
    {
        var loot = Lay(type, kind, count);
        Ask(NetMessage.MSG_LOOT, me => me.Loot(loot.Id, 0, to.Type, to.HostPos, to.Pos));
    }

    // ---------- what he does

    /// <summary>Strikes one key after the other, and waits so many seconds after each.</summary>
    public void Strike(float pause, params Key[] keys)
    {
        foreach (var key in keys)
        {
            Guest.Strike(key);
            Match.Wait(pause);
        }
    }

    public void Ask(NetMessage answer, Action<LocalController> request)
    {
        int before = Guest.Heard.GetValueOrDefault(answer);
        Guest.Do(request);
        Match.Until(() => Guest.Heard.GetValueOrDefault(answer) > before, $"{answer} comes", seconds: 1);
        Match.Check();
    }

    /// <summary>Clicks on a victim and keeps the mouse on him. A scope that wants a second finger gets the right button.</summary>
    public void Click(ServerWalkingEntity victim, float held, float height = 2.5f)
    {
        Match.Script = () => Guest.PointAt(victim.Position + Vector3.UnitY * height);
        Guest.Hold(Key.MouseLeft, true);
        Match.Wait(held);
        if (Player.Operators.Current is ServerOperatorGun { IsScoped: true, IsSingle: false })
        {
            Guest.Hold(Key.MouseRight, true);
            Match.Wait(held);
            Guest.Hold(Key.MouseRight, false);
        }
        Guest.Hold(Key.MouseLeft, false);
        Match.Wait(0.1f);
        Match.Script = () => { };
    }
}
