import { need, type Player, type Reading } from '../../../define.ts';
import { unavailableThings } from '../../coins/agreements/bids.ts';
import { FURNITURE } from '../../furnishing/furniture.ts';
import { NFT } from '../../furnishing/nft-studio/editions.ts';
import { PET } from '../../players/pets.ts';
import { edition } from './edition.ts';
import { furniture } from './furniture.ts';
import { pet } from './pet.ts';
import { share } from './share.ts';
import type { Thing, Ware } from './ware.ts';

/** Things that players can bid on, by kind. */
export const wares = new Map<string, Ware>([
  ['share', share],
  [FURNITURE, furniture],
  [PET, pet],
  [NFT, edition],
]);

export async function thingOf(call: Reading, kind: string, id: number) {
  const ware = wares.get(kind);
  need(ware, 'bad_kind');
  return ware.find(call, id);
}

export async function ownsAny(call: Reading, player: Player) {
  for (const ware of wares.values()) if ((await ware.of(call, player)).length) return true;
  return false;
}

/** Leaves out things that are promised, auctioned or in a shop. */
export async function unboundThings(call: Reading, player: Player) {
  const things: { kind: string; id: number; thing: Thing }[] = [];
  for (const [kind, ware] of wares) {
    const unavailable = await unavailableThings(call, kind, player.id);
    for (const { id, thing } of await ware.of(call, player))
      if (!unavailable.has(id)) things.push({ kind, id, thing: await thing() });
  }
  return things;
}
