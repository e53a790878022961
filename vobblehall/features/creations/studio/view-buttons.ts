import { v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { HINTS, type ToolState } from './editing.ts';
import type { Session } from './session.ts';
import type { Look } from './stage.ts';
import { isEmpty } from './work.ts';

export function viewButtons(host: HTMLElement, session: Session, look: Look, changed: () => void) {
  const buttons = el('div', 'stview');
  const undoing = v3Btn(buttons, '↶ Undo', session.undo, 'ghost');
  v3Btn(buttons, '↻ Turn view', () => turn(1), 'ghost');
  const light = v3Btn(buttons, '', () => lookFrom({ night: !look.night }), 'ghost');
  const hint = el('p', 'stsaid');
  host.append(buttons, hint);

  function lookFrom(now: Partial<Look>) {
    Object.assign(look, now);
    changed();
  }

  function turn(quarters: number) {
    lookFrom({ rot: (look.rot + quarters + 4) % 4 });
  }

  return {
    turn,
    show({ tool }: ToolState) {
      hint.textContent = isEmpty(session.now) ? 'Say what you wish for, and there it stands.' : HINTS[tool];
      undoing.hidden = !session.canUndo();
      light.textContent = look.night ? '☀️ Day' : '🌙 Night';
    },
  };
}
