/*
 * Builds the card that greets the user on an empty lot and returns it with a `refresh` that
 * decides whether it shows.
 */
import { costOfHouse } from '../../../../../records/lakes/house-design.ts';
import { coins } from '../../../../panel/coins.ts';
import { v3Btn } from '../../../../panel/kit.ts';
import { el } from '../../../../shared/elements.ts';
import { change, type Editor } from '../editor.ts';
import { firstHouse } from '../first-house.ts';
import { isEmpty } from '../same-house.ts';

/** On an empty lot: the first step, or a small house to begin with. */
export function welcome(editor: Editor, update: () => void) {
  const card = el('div', 'hbfirst');
  const house = firstHouse();
  card.append(el('b', null, 'Drag over the grass: that is your first room'));
  v3Btn(
    card,
    `Or begin with a small house · ${coins(costOfHouse(house))}`,
    () => {
      // Fields that the small house leaves out keep their current values.
      change(editor, { ...editor.d, ...house });
      update();
    },
    'ghost',
  );
  return {
    card,
    refresh() {
      // With `lvl` above 0 the card stays hidden, even if the drawing is empty.
      card.hidden = !isEmpty(editor.d) || editor.lvl > 0;
    },
  };
}
