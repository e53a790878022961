import { v3Btn } from '../../../../panel/kit.ts';
import { change, type Editor } from '../editor.ts';
import { firstHouse } from '../first-house.ts';
import { isEmpty } from '../same-house.ts';

/** On an empty lot: a small house to begin with, for whoever wouldn't rather draw. */
export function offerFirstHouse(row: HTMLElement, editor: Editor, update: () => void) {
  const take = () => {
    change(editor, { ...editor.d, ...firstHouse() });
    // Its pieces can be tapped at once, to move them.
    Object.assign(editor, { tab: 'furn', tool: 'item', ipick: 'sofa' });
    update();
  };
  const button = v3Btn(row, 'Begin with a small house', take, 'coin');
  row.prepend(button);
  return {
    refresh() {
      button.hidden = !isEmpty(editor.d) || !isEmpty(editor.base);
    },
  };
}
