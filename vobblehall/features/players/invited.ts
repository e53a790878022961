import { INVITED_WITHIN, WELCOME, type Welcome } from '../../../records/players/invites.ts';
import { DAY } from '../../../records/time.ts';
import { once, rpc } from '../../core/backend.ts';
import { confetti } from '../../core/confetti.ts';
import { textOf } from '../../core/errors.ts';
import { toast } from '../../core/message.ts';
import { verified } from '../../core/player.ts';
import { myKey, v3Perks } from '../../map/plots/identity.ts';
import { zezoPanel } from '../../map/showing.ts';
import { ZEZO } from '../../map/state.ts';
import { CERR } from '../../map/sync/action-errors.ts';
import { cityLoaded, zezoLoad } from '../../map/sync/loading.ts';
import { zezoHome } from '../../map/view/camera.ts';
import { invitation } from '../../panel/own-empire.ts';
import { cityNow } from '../../shared/city-clock.ts';
import { ls, lss } from '../../shared/device.ts';
import { pts } from '../../shared/format.ts';
import { lastAccount } from '../../shared/sign-in-record.ts';
import { besideFriend } from '../land/new-land/beside-friend.ts';

const FRIEND_KEY = 'korl-city-ref';
/** The device stores for each player which link was handled last. */
const STORAGE_KEY = 'korl-city-ref-done';

const refusals = {
  ref_done: 'You already used an invite.',
  ref_too_late: `Invites only count in your first ${INVITED_WITHIN / DAY} days.`,
  self_ref: "You can't invite yourself.",
  bad_handle: 'That player is not in Korl Zezo yet.',
};

let isAsking = false;

/** The friend whose link a guest has followed. Undefined until it is looked up, null if there is none. */
let inviter: string | null | undefined;

/** Looks the inviter up once. Guests who had an account on this device before don't count as invited. */
async function findInviter() {
  const friend = ls<string>(FRIEND_KEY, '');
  if (inviter !== undefined || !friend || lastAccount().handle) return;
  inviter = null;
  inviter = await rpc('empire_inviter', { p_ref: friend }).catch(() => null);
  if (inviter) zezoPanel();
}

export function giftsOf({ plot }: Welcome, friend: string) {
  if (!plot) return `+${pts(WELCOME)} coins!`;
  const place = besideFriend(plot, friend);
  return `+${pts(WELCOME)} coins and a free plot${place && ` ${place} them`}!`;
}

/** Reports the inviter to the server once. If the request fails, the next reload of the city tries again. */
export async function v3Ref() {
  const friend = ls<string>(FRIEND_KEY, '');
  const { joined_at, ref_by } = v3Perks();
  if (!friend || !joined_at || ref_by || isAsking || isDone(friend)) return;
  const isLate = cityNow() - Date.parse(joined_at) > INVITED_WITHIN;
  if (isLate || friend.toLowerCase() === myKey()) return markDone(friend);
  isAsking = true;
  try {
    const welcome = await once('empire_referral', { p_ref: friend });
    markDone(friend);
    ZEZO.at = 0;
    await zezoLoad(true);
    toast(`🎁 Invited by ${v3Perks().ref_by ?? friend}: ${giftsOf(welcome, friend)}`);
    confetti();
    if (welcome.plot && !ZEZO.sel) zezoHome();
  } catch (error) {
    const isAnswer = Object.hasOwn(refusals, textOf(error));
    if (isAnswer) markDone(friend);
  } finally {
    isAsking = false;
  }
}

/** Compares the link, as players who have tried their own may still come through a friend's. */
function isDone(friend: string) {
  return Object(ls<unknown>(STORAGE_KEY, {}))[myKey()] === friend;
}

function markDone(friend: string) {
  lss(STORAGE_KEY, { ...Object(ls<unknown>(STORAGE_KEY, {})), [myKey()]: friend });
}

export function install() {
  const [, name] = /^@?([\w.-]{1,40})$/.exec(new URLSearchParams(location.search).get('ref') ?? '') ?? [];
  if (name) lss(FRIEND_KEY, `@${name}`);
  Object.assign(CERR, refusals);
  cityLoaded.after('invitation', () => (verified() ? v3Ref() : findInviter()));
  invitation.fill('invitation', () =>
    inviter ? `${inviter} invited you: you get ${pts(WELCOME)} coins more, and a free plot.` : '',
  );
}
