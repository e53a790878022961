import { costOfHouse } from '../../../../../records/lakes/house-design.ts';
import { coins } from '../../../../panel/coins.ts';
import { v3Btn } from '../../../../panel/kit.ts';
import { change, type Editor } from '../editor.ts';
import { firstHouse } from '../first-house.ts';
import { isEmpty } from '../same-house.ts';

/** On an empty lot: a small house to begin with, for whoever wouldn't rather draw. */
export function offerFirstHouse(row: HTMLElement, editor: Editor, update: () => void) {
  const house = firstHouse();
  const text = `Begin with a small house · ${coins(costOfHouse(house))}`;
  const take = () => {
    change(editor, { ...editor.d, ...house });
    update();
  };
  const button = v3Btn(row, text, take, 'coin');
  row.prepend(button);
  return {
    refresh() {
      button.hidden = !isEmpty(editor.d) || !isEmpty(editor.base);
    },
  };
}
