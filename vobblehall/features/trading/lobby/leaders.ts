/*
 * Loads the week's best traders and draws the top of the list, with the player's own row added if
 * it is further down. homeLead only stores the rows, and leadUi has to run afterwards to show
 * them.
 */
import { MEDALS } from '../../../../records/contests/medals.ts';
import type { DeskAccount } from '../../../../records/trading/desk.ts';
import { get } from '../../../core/backend.ts';
import { avaEl, botTag } from '../../../core/identity/avatar.ts';
import { showProfile } from '../../../core/identity/profile.ts';
import { isBot } from '../../../core/identity/traders.ts';
import { AUTH, handle } from '../../../core/player.ts';
import { $, el } from '../../../shared/elements.ts';
import { pct, sgn } from '../../../shared/format.ts';
import { setIf } from '../set-if.ts';

type Leader = Pick<DeskAccount, 'handle' | 'week_pct'>;

/**
 * The player's own row may come on top of these.
 */
const MAX_LEADERS = 5;

let leaders: Leader[] | undefined;

export async function homeLead() {
  const columns = 'select=handle,week_pct,total_pct,fills&fills=gt.0';
  try {
    // Asks for more rows than are shown, so that players up to place 50 can still see their own.
    leaders = await get<Leader[]>(`desk_leaders?${columns}&order=week_pct.desc&limit=50`);
  } catch {
    // After a failed reload, the rows from an earlier one stay.
    if (!leaders) setIf($('hlead'), 'failed', () => [none('Could not load the leaders right now.')]);
  }
}

export function leadUi() {
  const rows = leaders;
  if (!rows) return;
  const me = handle()?.toLowerCase();
  setIf($('hlead'), [rows, me], () => {
    if (!rows.length) return [none('No trades this week yet. Be the first!')];
    // Gives -1 if the player isn't listed. No row is marked then, and rows[-1] below is undefined.
    const own = rows.findIndex((row) => row.handle.toLowerCase() === me);
    const visible = rows.slice(0, MAX_LEADERS).map((row, index) => rowOf(row, index, index === own));
    const ownRow = rows[own];
    // A player in place 12 has index 11 and appears as a sixth row, numbered 12 and called "You".
    if (ownRow && own >= MAX_LEADERS) visible.push(rowOf(ownRow, own, true, 'You'));
    return visible;
  });
}

function none(text: string) {
  return el('li', 'cnone', text);
}

function rowOf({ handle: name, week_pct }: Leader, index: number, isMine: boolean, called = name) {
  const item = el('li', isMine ? 'me' : null);
  const player = el('button', null, called);
  // Uses the real name, even where the button says "You".
  player.onclick = () => showProfile(name);
  if (isBot(name)) player.append(' ', botTag());
  item.append(
    el('i', null, MEDALS[index] ?? index + 1),
    avaEl(name, isMine ? AUTH?.avatar : null),
    player,
    el('em', sgn(week_pct), pct(week_pct)),
  );
  return item;
}
