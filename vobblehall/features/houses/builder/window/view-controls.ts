import { v3Btn } from '../../../../panel/kit.ts';
import { el } from '../../../../shared/elements.ts';
import { type Editor, showRoof, undo } from '../editor.ts';

/** What lies on the drawing: the way back, and what is seen of the house. */
export function viewControls(editor: Editor, update: () => void) {
  const row = el('div', 'hbview');
  const back = v3Btn(
    row,
    '↶ Undo',
    () => {
      undo(editor);
      update();
    },
    'ghost',
  );
  const walls = v3Btn(
    row,
    'Walls up / down',
    () => {
      editor.low = !editor.low;
      update();
    },
    'ghost',
  );
  const roof = v3Btn(
    row,
    '🏠 Show roof',
    () => {
      showRoof(editor, !editor.roofPrev);
      update();
    },
    'ghost',
  );
  return {
    row,
    refresh() {
      back.disabled = !editor.past.length;
      walls.ariaPressed = String(editor.low);
      roof.ariaPressed = String(editor.roofPrev);
    },
  };
}
