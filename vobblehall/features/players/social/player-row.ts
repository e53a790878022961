import type { NameStyle } from '../../../../records/players/name-styles.ts';
import { avaEl } from '../../../core/identity/avatar.ts';
import { myKey } from '../../../map/plots/identity.ts';
import { el } from '../../../shared/elements.ts';
import { nameEl } from './name.ts';
import { waysToPlayer } from './ways.ts';
import { who } from './who.ts';

/** A player as a list shows them. */
export interface Listed {
  handle: string;
  style?: NameStyle | null | undefined;
  level?: number | null | undefined;
  /** Below the name. */
  about?: string;
}

/** A player in a list, with the buttons of that list before those that every list has. */
export function playerRow(player: Listed, addWays?: (ways: HTMLElement) => void) {
  const { handle, style, level, about } = player;
  const row = el('div');
  const name = el('button', 'cwhois');
  name.type = 'button';
  name.append(nameEl(handle, style, level));
  if (about) name.append(el('small', null, about));
  name.onclick = () => who(handle);
  const ways = el('div', 'crow');
  if (handle.toLowerCase() === myKey()) ways.append(el('small', null, 'you'));
  else {
    addWays?.(ways);
    waysToPlayer(ways, handle);
  }
  row.append(avaEl(handle, null, 'ava cportrait'), name, ways);
  return row;
}

/** The list that such rows stand in. */
export function playerList(rows: HTMLElement[]) {
  const list = el('div', 'cpeople cabout');
  list.append(...rows);
  return list;
}
