import { myKey } from '../../../map/plots/identity.ts';
import { allKept, type Kept } from '../../../map/sync/unsaved-work.ts';
import { lss } from '../../../shared/device.ts';

/** What a maker was at when it was left. */
export interface Unsaved {
  maker: string;
  /** The draft that it belongs to; none for a new work. */
  draft: number | null;
  /** What it was drawn from. */
  version?: number | undefined;
  name: string;
  work: unknown;
}

const drawerOf = (player: string) => `korl-making ${player}`;

type Which = Pick<Unsaved, 'maker' | 'draft'>;

/** What was begun as a photo may have been saved as a meme: a draft is the same for all makers. */
export function unsavedKey({ maker, draft }: Which, player: string) {
  return `${drawerOf(player)} ${draft === null ? `${maker} new` : `draft ${draft}`}`;
}

/** All that the player has left unsaved on this device, the latest first. */
export function allUnsaved(player = myKey()) {
  return allKept<Unsaved>(drawerOf(player));
}

/** What was left of a draft, or of a maker's new work. Earlier versions kept a draft under its maker. */
export function leftOf(which: Which, player: string) {
  const [left] = allKept<Unsaved>(unsavedKey(which, player));
  return left ?? allUnsaved(player).find(({ draft }) => draft !== null && draft === which.draft);
}

/** Its maker goes on with the latest one. */
export function takeUp({ key, ...work }: Kept<object>) {
  lss(key, { ...work, at: Date.now() });
}
