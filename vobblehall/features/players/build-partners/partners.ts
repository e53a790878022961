import type { BuildPartners } from '../../../../records/players/build-partners.ts';
import { rpc } from '../../../core/backend.ts';
import { marksOf } from '../../../core/news/news.ts';
import { onWho, verified } from '../../../core/player.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { refreshScreen } from '../../../panel/screens.ts';

const FRESH = 30_000;
const nobody: BuildPartners = { partners: [], of: [], near: [] };

/** Who builds for whom, as far as the player is concerned; `at` is when it was asked for, 0 asks again. */
export const PT = { ...nobody, at: 0 };

/** What the player had been told when it was asked for. */
let told: string | undefined;

/** Reads it, at most every half minute unless the player hears of something, and tells whether it has changed. */
export async function readPartners() {
  const now = marksOf('mail');
  if (!verified() || (Date.now() - PT.at < FRESH && told === now)) return false;
  const at = Date.now();
  PT.at = at;
  told = now;
  const before = JSON.stringify([PT.partners, PT.of, PT.near]);
  const answer = await rpc('empire_partner_list').catch(() => null);
  // Somebody else plays by now, or it was asked again.
  if (!answer || PT.at !== at) return false;
  Object.assign(PT, answer);
  return JSON.stringify([PT.partners, PT.of, PT.near]) !== before;
}

export function isAmong(handles: string[], handle: string) {
  return handles.some((each) => each.toLowerCase() === handle.toLowerCase());
}

/** Lets somebody build on the player's empty plots, or no longer. */
export async function setPartner(handle: string, isOn: boolean, button: HTMLButtonElement) {
  const said = isOn ? `👷 ${handle} can now build on your empty plots` : `Removed ${handle} as build partner`;
  if (!(await zezoAct('empire_partner_set', { p_handle: handle, p_on: isOn }, said, button))) return;
  PT.at = 0;
  await readPartners();
  refreshScreen('hood');
}

function forgetPartners() {
  Object.assign(PT, nobody, { at: 0 });
}

export function install() {
  onWho.after('build partners', forgetPartners);
}
