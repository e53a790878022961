import type { BuildPartners } from '../../../../records/players/build-partners.ts';
import { rpc } from '../../../core/backend.ts';
import { beforeNotification } from '../../../core/news/news.ts';
import { onWho, verified } from '../../../core/player.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { refreshScreen } from '../../../panel/screens.ts';
import { requestOrder } from '../../../shared/request-order.ts';

const MAX_AGE_MS = 30_000;
const empty: BuildPartners = { partners: [], of: [], near: [] };

/** The player's build partners. Set `at` to 0 to reload them. */
export const PT = { ...empty, at: 0 };

const newRequest = requestOrder();

/** Reloads the partners, at most every 30 seconds. Returns whether they have changed. */
export async function readPartners() {
  if (!verified() || Date.now() - PT.at < MAX_AGE_MS) return false;
  const { isLatest } = newRequest();
  PT.at = Date.now();
  const before = JSON.stringify([PT.partners, PT.of, PT.near]);
  const answer = await rpc('empire_partner_list').catch(() => null);
  // Another player has signed in, or there is a newer request.
  if (!answer || !isLatest()) return false;
  Object.assign(PT, answer);
  return JSON.stringify([PT.partners, PT.of, PT.near]) !== before;
}

export function isAmong(handles: string[], handle: string) {
  return handles.some((each) => each.toLowerCase() === handle.toLowerCase());
}

export async function setPartner(handle: string, isOn: boolean, button: HTMLButtonElement) {
  const message = isOn
    ? `👷 ${handle} can now build on your empty plots`
    : `Removed ${handle} as build partner`;
  if (!(await zezoAct('empire_partner_set', { p_handle: handle, p_on: isOn }, message, button))) return;
  PT.at = 0;
  await readPartners();
  refreshScreen('hood');
}

function forgetPartners() {
  newRequest();
  Object.assign(PT, empty, { at: 0 });
}

export function install() {
  onWho.after('build partners', forgetPartners);
  // The news may be about a new partner.
  beforeNotification('build partners', () => {
    PT.at = 0;
  });
}
