import type { WarDistrict, WarsState } from '../../../../records/clans/wars.ts';
import { noAnswer, readerOf } from '../../../core/answer-cache.ts';
import { rpc } from '../../../core/backend.ts';
import { cCol } from '../../../map/plots/identity.ts';
import type { Layout } from './layout.ts';

const FRESH = 15_000;
/** Whoever has just joined a clan would read that they have none. */
const OWN_CLAN = { follows: ['clan_tags'], lasts: FRESH };

/** What the page knows of the clan wars, and how the player looks at their map. */
export const WAR = {
  ...noAnswer<WarsState>(),
  /** The selected district; 0 for none. */
  sel: 0,
  /** The ranking is unfolded. */
  more: false,
  /** The player's zoom, and how far the map is moved, in pixels of the screen. */
  zm: 1,
  px: 0,
  py: 0,
  /** How the map was last drawn. */
  lay: undefined as Layout | undefined,
};

export const warsLoad = readerOf(WAR, () => rpc('wars_state'), FRESH, OWN_CLAN);

export function dById(id: number) {
  return WAR.d?.map.find((district) => district.id === id);
}

/** Who leads a district, else who has held it last week. */
export function ownerOf({ clans, held }: WarDistrict) {
  return clans[0] ?? held;
}

/** Guests see no locks. */
export function isLocked({ id }: WarDistrict) {
  return Boolean(WAR.d?.me && !WAR.d.me.allowed.includes(id));
}

/** The colour of a clan, everywhere in the wars. */
export function clanCol(id: number, lightness: number, alpha = 1) {
  return cCol(`clan${id}x`, lightness, alpha);
}
