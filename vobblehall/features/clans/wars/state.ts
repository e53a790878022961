import type { WarDistrict, WarsState } from '../../../../records/clans/wars.ts';
import { cachedReader, createAnswerCache } from '../../../core/answer-cache.ts';
import { rpc } from '../../../core/backend.ts';
import { cCol } from '../../../map/plots/identity.ts';
import type { Layout } from './layout.ts';

const MAX_AGE_MS = 15_000;
/** Refreshes when clans change, or new members would still read that they have no clan. */
const OWN_CLAN = { follows: ['clan_tags'], maxAge: MAX_AGE_MS };

export const WAR = {
  ...createAnswerCache<WarsState>(),
  /** The selected district; 0 for none. */
  sel: 0,
  /** Whether the ranking is expanded. */
  more: false,
  /** The player's zoom, and the offset of the map in CSS pixels. */
  zm: 1,
  px: 0,
  py: 0,
  lay: undefined as Layout | undefined,
};

export const warsLoad = cachedReader(WAR, () => rpc('wars_state'), MAX_AGE_MS, OWN_CLAN);

export function dById(id: number) {
  return WAR.d?.map.find((district) => district.id === id);
}

/** The current leader, or else last week's holder. */
export function ownerOf({ clans, held }: WarDistrict) {
  return clans[0] ?? held;
}

/** Guests see no locks. */
export function isLocked({ id }: WarDistrict) {
  return Boolean(WAR.d?.me && !WAR.d.me.allowed.includes(id));
}

export function clanCol(id: number, lightness: number, alpha = 1) {
  return cCol(`clan${id}x`, lightness, alpha);
}
