namespace Vorrelund;

public enum WeaponSlot { WS_1, WS_2, WS_3, WS_4, WS_BEGIN = WS_1, WS_END = WS_4 }
