import { v3Btn } from '../../../../panel/kit.ts';
import { change, type Editor } from '../editor.ts';
import { firstHouse } from '../first-house.ts';
import { isEmpty } from '../same-house.ts';

export function offerFirstHouse(row: HTMLElement, editor: Editor, update: () => void) {
  const acceptOffer = () => {
    change(editor, { ...editor.d, ...firstHouse() });
    // With this tool, the pieces can be tapped and moved at once.
    Object.assign(editor, { tab: 'furn', tool: 'item', ipick: 'sofa' });
    update();
  };
  const button = v3Btn(row, 'Begin with a small house', acceptOffer, 'coin');
  row.prepend(button);
  return {
    refresh() {
      button.hidden = !isEmpty(editor.d) || !isEmpty(editor.base);
    },
  };
}
