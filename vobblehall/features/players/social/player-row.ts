import type { NameStyle } from '../../../../records/players/name-styles.ts';
import { avaEl } from '../../../core/identity/avatar.ts';
import { myKey } from '../../../map/plots/identity.ts';
import { el } from '../../../shared/elements.ts';
import { nameEl } from './name.ts';
import { playerButtons } from './player-buttons.ts';
import { who } from './who.ts';

export interface Listed {
  handle: string;
  style?: NameStyle | null | undefined;
  level?: number | null | undefined;
  /** Shown below the name. */
  about?: string;
}

/** Returns a row for a player. `addButtons` adds the buttons, by default those that every list has. */
export function playerRow(
  player: Listed,
  addButtons: (buttons: HTMLElement, handle: string) => void = playerButtons,
) {
  const { handle, style, level, about } = player;
  const row = el('div');
  const name = el('button', 'cwhois');
  name.type = 'button';
  name.append(nameEl(handle, style, level));
  if (about) name.append(el('small', null, about));
  name.onclick = () => who(handle);
  const buttons = el('div', 'crow');
  if (handle.toLowerCase() === myKey()) buttons.append(el('small', null, 'you'));
  else addButtons(buttons, handle);
  row.append(avaEl(handle, null, 'ava cportrait'), name, buttons);
  return row;
}

export function playerList(rows: HTMLElement[]) {
  const list = el('div', 'cpeople cabout');
  list.append(...rows);
  return list;
}
