import type { NameStyle } from '../../../../records/players/name-styles.ts';
import { verified } from '../../../core/player.ts';
import { slot } from '../../../core/slot.ts';
import { myKey } from '../../../map/plots/identity.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { portraitOf } from '../messages/portrait.ts';
import { writeTo } from '../messages/thread.ts';
import { nameEl } from './name.ts';
import { who } from './who.ts';

/** A player as a list shows them. */
export interface Listed {
  handle: string;
  style?: NameStyle | null | undefined;
  level?: number | null | undefined;
  /** Below the name. */
  about?: string;
}

/** What can be done with a player wherever they are listed. A feature adds its button with `wayTo`. */
export const waysToPlayer = slot((ways: HTMLElement, handle: string) => {
  if (verified()) wayTo(ways, '✉️', `Message ${handle}`, () => writeTo(handle));
});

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
  row.append(portraitOf(handle), name, ways);
  return row;
}

/** The list that such rows stand in. */
export function playerList(rows: HTMLElement[]) {
  const list = el('div', 'cpeople cabout');
  list.append(...rows);
  return list;
}

/** A button as wide as its picture; the title says what it does. */
export function wayTo(
  ways: HTMLElement,
  icon: string,
  title: string,
  press: (button: HTMLButtonElement) => unknown,
) {
  const button = v3Btn(ways, icon, press, 'ghost');
  button.title = title;
  button.ariaLabel = title;
  return button;
}
