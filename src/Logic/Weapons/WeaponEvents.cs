/*
 * Empty structs that carry no data: the type is the message.
 */
namespace CustomEvents;

public struct WeaponAmmoChanged;

public struct WeaponCDTimeOver;
