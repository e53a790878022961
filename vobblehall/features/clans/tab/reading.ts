import type { ClanMember, ClanRow } from '../../../../records/clans/clan.ts';
import { get } from '../../../core/backend.ts';
import { withOwnRows } from '../../../core/with-own.ts';
import { requestOrder } from '../../../shared/request-order.ts';
import { openClan } from './moves.ts';
import { CL, clMe, clRender, KNOWN_CLANS } from './state.ts';

const newRequest = requestOrder();
/** Whether the player expects a change, such as after saving. Then the next answer is shown in any case. */
let isAwaited = false;

/** Loads the clans and the player's membership. Keeps the old data after a failure. */
export async function readClans(show: () => void = clRender) {
  isAwaited ||= show === clRender;
  const { isLatest } = newRequest();
  const read = await readAll().catch(() => ({ failed: true }));
  // A newer request has been sent.
  if (!isLatest()) return;
  const before = CL.myId;
  Object.assign(CL, read);
  // After joining or leaving a clan, unfinished input no longer matters.
  if (isAwaited || CL.myId !== before) clRender();
  else show();
  isAwaited = false;
}

/** Sorted by this week's score. */
export function membersOf(id: number) {
  return get<ClanMember[]>(`clan_members_live?select=*&clan_id=eq.${id}&order=score.desc`);
}

async function readAll() {
  const [best, [own], [cow], requests] = await Promise.all([
    get<ClanRow[]>(`clan_board?select=*&order=score.desc,created_at&limit=${KNOWN_CLANS}`),
    readOwn('clan_tags'),
    get<ClanRow[]>('clan_of_week?select=*'),
    readOwn('clan_requests'),
  ]);
  const myId = own?.clan_id ?? null;
  const myReq = requests.map(({ clan_id }) => clan_id);
  const named = [myId, openClan(), ...myReq].filter((id) => id !== null);
  const board = await withOwnRows('clan_board', 'id', best, named);
  return { board, myId, cow: cow ?? null, myReq, ready: true, failed: false };
}

async function readOwn(view: string) {
  const key = clMe();
  if (!key) return [];
  return get<{ clan_id: number }[]>(`${view}?select=clan_id&handle_key=eq.${encodeURIComponent(key)}`);
}
