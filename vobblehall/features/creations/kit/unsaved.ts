import { myKey } from '../../../map/plots/identity.ts';
import { ls, lss } from '../../../shared/device.ts';

/** What a maker was at when it was left. */
export interface Unsaved {
  maker: string;
  /** The draft that it belongs to; none for a new work. */
  draft: number | null;
  name: string;
  at: number;
  work: unknown;
}

function drawerOf(player: string) {
  return `korl-making ${player} `;
}

export function unsavedKey(maker: string, draft: number | null, player = myKey()) {
  return `${drawerOf(player)}${maker} ${draft ?? 'new'}`;
}

/** All that the player has left unsaved on this device, the latest first. */
export function allUnsaved() {
  const mine = drawerOf(myKey());
  const keys = storedKeys().filter((key) => key.startsWith(mine));
  const found = keys.flatMap((key) => ls<Unsaved | null>(key, null) ?? []);
  return found.sort((one, other) => other.at - one.at);
}

/** A browser that blocks its store doesn't even let anybody ask for it. */
function storedKeys() {
  try {
    return Object.keys(localStorage);
  } catch {
    return [];
  }
}

export function forget({ maker, draft }: Pick<Unsaved, 'maker' | 'draft'>) {
  lss(unsavedKey(maker, draft), null);
}
