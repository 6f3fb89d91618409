using System.Collections;

namespace Vorrelund.Server;

/// <summary>Makes a stored account fit the code and the tables of today. It may be older than both, or edited by hand.</summary>
internal sealed class AccountRepair
{
    /// <summary>What had to be changed.</summary>
    public List<string> Changes { get; } = [];

    public void Repair(Account account)
    {
        FillIn(account);
        if (account.Player is { } player) DropUnknownKinds(account, player);
    }

    /// <summary>A field that is null, or an array that is too short, gets what a new object has there.</summary>
    private void FillIn(object record)
    {
        var fresh = Activator.CreateInstance(record.GetType());
        foreach (var field in record.GetType().GetFields().Where(field => !field.IsStatic && !field.FieldType.IsValueType))
        {
            object? stored = field.GetValue(record);
            object? usual = field.GetValue(fresh);
            if (stored is Array some && usual is Array all && some.Length < all.Length) Array.Copy(some, all, some.Length);
            else if (stored != null || usual == null)
            {
                FillInParts(stored, field.Name);
                continue;
            }
            field.SetValue(record, usual);
            Changes.Add($"{field.Name} was incomplete");
        }
    }

    private void FillInParts(object? value, string name)
    {
        if (value is not IList list)
        {
            if (value?.GetType() is { IsClass: true } type && type.Assembly == typeof(Account).Assembly) FillIn(value);
            return;
        }
        for (int i = list.Count - 1; i >= 0; i--)
        {
            if (list[i] != null || list.IsFixedSize) FillInParts(list[i], name);
            else
            {
                list.RemoveAt(i);
                Changes.Add($"{name} had an empty entry");
            }
        }
    }

    private void DropUnknownKinds(Account account, PlayerRecord player)
    {
        Keep(player.Characters, character => Goods.Exists(RewardType.RT_CHARACTER, character.Kind));
        Keep(player.CharacterSkins, kind => Goods.Exists(RewardType.RT_CHARACTER_SKIN, kind));
        Keep(player.Chests, chest => Goods.Exists(RewardType.RT_CHEST, chest.Kind));
        Keep(player.Chips, chips => Goods.Exists(RewardType.RT_CHIP, chips.Kind));
        Keep(player.Badges, badge => Goods.Exists(RewardType.RT_BADGE, badge.Kind));
        Keep(player.Skins, skin => Goods.Exists(RewardType.RT_SKIN, skin.Kind));
        Keep(player.WarehouseItems, items => WarehouseItemDataManager.Instance.GetData(items.Kind) != null);
        Keep(player.Quests, quest => QuestDataManager.Instance.GetData(quest.Kind) != null);

        // What is no longer owned is taken off.
        Keep(player.WornSkins, worn => player.Skins.Exists(skin => skin.Id == worn.Skin));
        Reset(player.Talents, 0, kind => TalentDataManager.Instance.GetData(kind) != null);
        foreach (var character in player.Characters)
        {
            if (!Goods.Exists(RewardType.RT_CHARACTER_SKIN, character.Skin)) character.Skin = 0;
            Reset(character.Badges, Defines.INVALID_ID, id => player.Badges.Exists(badge => badge.Id == id));
        }

        if (Goods.Exists(RewardType.RT_CHARACTER, player.SelectedCharacter)) return;
        Changes.Add($"there is no character {player.SelectedCharacter}");
        player.SelectedCharacter = Defines.DEFAULT_CHARACTER_KIND_1;
        new Goods(account).Give(RewardType.RT_CHARACTER, player.SelectedCharacter, 1);
    }

    private void Keep<T>(List<T> goods, Predicate<T> known)
    {
        if (goods.RemoveAll(one => !known(one)) is > 0 and var count) Changes.Add($"{count} x {typeof(T).Name} of an unknown kind");
    }

    private static void Reset(uint[] slots, uint empty, Predicate<uint> known)
    {
        for (int i = 0; i < slots.Length; i++)
            if (!known(slots[i])) slots[i] = empty;
    }
}
