import type { BoardRow } from '../../../records/city.ts';
import { avaEl } from '../../core/identity/avatar.ts';
import { myKey } from '../../map/plots/identity.ts';
import { v5ShowProfile } from '../../map/showing.ts';
import { ZEZO } from '../../map/state.ts';
import { KNOWN_EMPIRES } from '../../map/sync/loading.ts';
import { choiceOf, titleOf } from '../../panel/kit.ts';
import { refreshScreen } from '../../panel/screens.ts';
import { el } from '../../shared/elements.ts';
import { counted, pts } from '../../shared/format.ts';
import { nameSuffix } from './name-suffix.ts';
import { nameOf, podium, type Step } from './podium.ts';

/** The sort order, until the page is closed. */
export const TOPS: { by: 'value' | 'level' } = { by: 'value' };

const OFFICIAL = new Set(['@deduvevu', '@mossgate']);
const MEDALS = ['🥇', '🥈', '🥉'];
const MAX_SHOWN = 50;

export function screen(body: HTMLElement) {
  if (!ZEZO.ready) return body.append(el('div', 'cwait'), el('div', 'cwait'));
  const players = ZEZO.board.filter((row) => !row.is_bot && !OFFICIAL.has(row.handle.toLowerCase()));
  const isWhole = ZEZO.board.length < KNOWN_EMPIRES;
  const count = isWhole ? counted(players.length, 'player') : `The ${players.length} largest empires`;
  titleOf(body, '🏆 Leaderboard', `${count} · bots not counted`);
  if (!players.length) return void body.append(el('p', 'cnone', 'No players yet. Be the first to buy land!'));
  body.append(sortButtons());
  const byValue = (one: BoardRow, other: BoardRow) => other.value - one.value;
  const byLevel = (one: BoardRow, other: BoardRow) => other.level - one.level || byValue(one, other);
  players.sort(TOPS.by === 'level' ? byLevel : byValue);
  const step = (place: number): Step => {
    const row = players[place];
    const text = row ? (TOPS.by === 'level' ? `Lv ${row.level}` : `${pts(row.value)} ¢`) : 'Still free';
    return { mark: MEDALS[place] ?? '', handle: row?.handle, text };
  };
  body.append(podium([step(0), step(1), step(2)]));
  const list = el('div', 'clist');
  players.slice(3, MAX_SHOWN).forEach((row, index) => {
    list.append(playerRow(row, index + 4));
  });
  if (list.hasChildNodes()) body.append(list);
  const ownIndex = players.findIndex(({ handle }) => handle.toLowerCase() === myKey());
  const ownRow = players[ownIndex];
  if (!ownRow || ownIndex < MAX_SHOWN) return;
  const alone = el('div', 'clist');
  alone.append(playerRow(ownRow, ownIndex + 1, 'You'));
  body.append(el('h4', 'cqh', 'Your place'), alone);
}

function sortButtons() {
  const orders = [
    ['value', 'Empire value'],
    ['level', 'Level'],
  ] as const;
  return choiceOf('Order', orders, TOPS.by, (by) => {
    TOPS.by = by;
    refreshScreen('top');
  });
}

function playerRow({ handle, clan, debt, level, value }: BoardRow, place: number, called?: string) {
  const row = el('button', handle.toLowerCase() === myKey() ? 'me' : null);
  row.type = 'button';
  const name = called ? el('b', null, called) : nameOf(`${handle}${clan ? ` [${clan}]` : ''}`);
  name.append(nameSuffix(handle));
  const figures = `${debt ? 'debt · ' : ''}Lv ${level} · ${pts(value)}`;
  row.append(el('i', null, place), avaEl(handle), name, el('em', debt ? 'dn' : null, figures));
  row.onclick = () => v5ShowProfile(handle);
  return row;
}
