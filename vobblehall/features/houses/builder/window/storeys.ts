import { STOREYS } from '../../../../../records/houses/house-design.ts';
import { toast } from '../../../../core/message.ts';
import { el, updateText } from '../../../../shared/elements.ts';
import { levelOf } from '../editing/edit.ts';
import { buildAbove } from '../editing/floors.ts';
import { change, type Editor } from '../editor.ts';
import { whyNoStorey } from '../locks.ts';

export function storeyTabs(editor: Editor, update: () => void) {
  const row = el('div', 'cseg');
  row.role = 'group';
  row.ariaLabel = 'Storeys';
  const buttons = STOREYS.map((_, storey) => {
    const button = el('button');
    button.type = 'button';
    button.onclick = () => {
      const message = goTo(editor, storey);
      if (message) toast(message);
      update();
    };
    return button;
  });
  row.append(...buttons);
  return {
    row,
    refresh() {
      for (const [storey, button] of buttons.entries()) {
        const isLocked = Boolean(whyNoStorey(storey, editor.mode.level()));
        const text = `${isLocked ? '🔒 ' : ''}${STOREYS[storey]}`;
        updateText(button, text);
        button.classList.toggle('on', storey === editor.lvl);
        button.ariaPressed = String(storey === editor.lvl);
      }
    },
  };
}

/** Switches to a storey, and builds its floor if stairs lead there. Returns a message for the player. */
function goTo(editor: Editor, storey: number) {
  const refusal = whyNoStorey(storey, editor.mode.level());
  if (refusal) return refusal;
  // Selects the room tool after stairs were placed, as players go up to draw rooms.
  if (storey > editor.lvl && editor.tab === 'stairs') Object.assign(editor, { tab: 'room', tool: 'room' });
  Object.assign(editor, { lvl: storey, sel: null, moving: false, roofPrev: false });
  if (!storey) return '';
  const below = STOREYS[storey - 1]?.toLowerCase();
  if (!levelOf(editor.d, storey - 1).g.some(([, , code]) => code === 'stairs'))
    return `🪜 Put stairs on the ${below} first (Stairs tool). The floor above is then built for you.`;
  const before = editor.d;
  change(editor, buildAbove(before, storey - 1));
  return editor.d === before ? '' : `🏗️ The ${STOREYS[storey]} is ready: draw your walls on it.`;
}
