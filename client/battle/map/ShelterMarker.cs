namespace Vorrelund;

/// <summary>A roofed or enclosed place: the colliders on its node and below it.</summary>
public class ShelterMarker : Component;
