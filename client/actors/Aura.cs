namespace Vorrelund;

public enum AuraType { ART_NONE, ART_1, ART_2, ART_3, ART_4, ART_101, ART_102 }

public class Aura;
