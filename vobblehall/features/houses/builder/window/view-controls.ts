import { toast } from '../../../../core/message.ts';
import { v3Btn } from '../../../../panel/kit.ts';
import { el } from '../../../../shared/elements.ts';
import { type Editor, showRoof, undo } from '../editor.ts';
import type { BuilderView } from '../view.ts';

/** The order in which the button changes the walls in 3D, with its messages. */
const WALLS = {
  cut: { after: 'up', said: 'Cutaway: the walls in front are low' },
  up: { after: 'down', said: 'Walls up' },
  down: { after: 'cut', said: 'Walls down' },
} as const;

export function viewControls(editor: Editor, { view, update }: { view(): BuilderView; update(): void }) {
  const row = el('div');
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
      const { after } = WALLS[editor.walls];
      if (view().isSolid) {
        editor.walls = after;
        toast(WALLS[after].said);
      } else editor.walls = editor.walls === 'down' ? 'cut' : 'down';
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
      walls.ariaPressed = String(editor.walls !== 'cut');
      roof.ariaPressed = String(editor.roofPrev);
    },
  };
}
