import { INVITED_WITHIN, WELCOME } from '../../../records/players/invites.ts';
import { once } from '../../core/backend.ts';
import { confetti } from '../../core/confetti.ts';
import { textOf } from '../../core/errors.ts';
import { toast } from '../../core/message.ts';
import { myKey, v3Perks } from '../../map/plots/identity.ts';
import { ZEZO } from '../../map/state.ts';
import { CERR } from '../../map/sync/action-errors.ts';
import { cityLoaded, zezoLoad } from '../../map/sync/loading.ts';
import { cityNow } from '../../shared/city-clock.ts';
import { ls, lss } from '../../shared/device.ts';
import { pts } from '../../shared/format.ts';

const FRIEND = 'korl-city-ref';
/** Whose link was dealt with, by player: several may share a device. */
const DONE = 'korl-city-ref-done';

const refusals = {
  ref_done: 'You already used an invite.',
  ref_too_late: 'Invites only count in your first 3 days.',
  self_ref: "You can't invite yourself.",
  bad_handle: 'That player is not in Korl Zezo yet.',
};

let isAsking = false;

/** Tells the city once who invited the player. Without an answer, the next load tries again. */
export async function v3Ref() {
  const friend = ls<string>(FRIEND, '');
  const { joined_at, ref_by } = v3Perks();
  if (!friend || !joined_at || ref_by || isAsking || isDone(friend)) return;
  const isLate = cityNow() - Date.parse(joined_at) > INVITED_WITHIN;
  if (isLate || friend.toLowerCase() === myKey()) return noteDone(friend);
  isAsking = true;
  try {
    const { plot } = await once('empire_referral', { p_ref: friend });
    noteDone(friend);
    toast(`🎁 Invited by ${friend}: +${pts(WELCOME)} coins${plot ? ' and a free plot!' : '!'}`);
    confetti();
    ZEZO.at = 0;
    void zezoLoad(true);
  } catch (error) {
    const isAnswer = Object.hasOwn(refusals, textOf(error));
    if (isAnswer) noteDone(friend);
  } finally {
    isAsking = false;
  }
}

/** Whoever has tried their own link may still come through that of a friend. */
function isDone(friend: string) {
  return Object(ls<unknown>(DONE, {}))[myKey()] === friend;
}

function noteDone(friend: string) {
  lss(DONE, { ...Object(ls<unknown>(DONE, {})), [myKey()]: friend });
}

export function install() {
  const [, name] = /^@?([\w.-]{1,40})$/.exec(new URLSearchParams(location.search).get('ref') ?? '') ?? [];
  if (name) lss(FRIEND, `@${name}`);
  Object.assign(CERR, refusals);
  cityLoaded.after('invitation', v3Ref);
}
