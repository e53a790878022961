/** What players pay for in $KORL, AVAX or another token, by its kind. */
export { rush } from './features/building/building-time.ts';
export { vehicle } from './features/garage/garage.ts';
export { gear } from './features/leisure/gear.ts';
export { pet } from './features/leisure/pets.ts';
export { shop } from './features/leisure/shops.ts';
export { water } from './features/markets/beach-rentals.ts';
export { buy, mint, rent } from './features/markets/edition-sales.ts';
export { offer } from './features/markets/offers.ts';
export { plot } from './features/markets/property.ts';
export { vault } from './features/markets/vault-shop.ts';
export { xitem } from './features/players/shop.ts';
export { perk } from './features/wallet/boosts.ts';
export { coins, vip } from './features/wallet/shop.ts';
export { land } from './features/worlds/island.ts';
export { hbuild } from './features/worlds/lakes/building.ts';
export { hlot } from './features/worlds/lakes/lots.ts';
export { vbuy, vhome } from './features/worlds/village/buying-homes.ts';
export { park } from './features/worlds/zire-vivi/building.ts';
