namespace Vorrelund;

/// <summary>Where things hang on a person's body. Their names are Defines.UnitDummyNames.</summary>
public enum UnitDummy
{
    ArmPoint_Right_0, ArmPoint_Right_1, ArmPoint_Left_0,

    /// <summary>Those with a 1 leave room for a backpack.</summary>
    EquipPoint_Back_Right_0, EquipPoint_Back_Right_1, EquipPoint_Back_Left_0, EquipPoint_Back_Left_1, EquipPoint_Back_Middle,
    EquipPoint_Waist_Right, EquipPoint_Waist_Left, EquipPoint_Waist_Middle,
    EquipPoint_Helm, EquipPoint_Cloth,
    Count,
}

/// <summary>The points of an item's model that are put there. Their names are Defines.ItemDummyNames.</summary>
public enum ItemDummy { Muzzle, ArmPoint, EquipPoint, Count }
