import '../../../page/look/leisure/play.css';
import { toast } from '../../core/message.ts';
import { v3Btn } from '../../panel/kit.ts';
import { showDialog } from '../../shared/dialog.ts';
import { el, updateText } from '../../shared/elements.ts';

/** In CSS pixels. */
export interface Size {
  wide: number;
  high: number;
}

/** A dialog for a game, which fills the screen on phones. */
export function playWindow(name: string) {
  const dialog = el('dialog', 'cplay');
  dialog.ariaLabel = name;
  const inside = el('div');
  const scene = el('div', 'cscene');
  const said = el('p');
  said.role = 'status';
  const buttons = el('div', 'crow');
  inside.append(scene, said, buttons);
  dialog.append(inside);
  showDialog(dialog);
  let isRunning = false;
  let leave: HTMLButtonElement | undefined;
  dialog.onclick = ({ target }) => {
    if (target === dialog && !isRunning) dialog.close();
  };
  const say = (text: string) => updateText(said, text);
  return {
    dialog,
    scene,
    buttons,
    /** Adds a close button, which also works during a game. */
    wayOut() {
      leave = v3Btn(buttons, 'Close', () => dialog.close(), 'ghost');
      return leave;
    },
    /** During a game, disables the other buttons and clicks outside of the dialog. */
    run(on: boolean) {
      isRunning = on;
      for (const button of buttons.querySelectorAll('button')) button.disabled = on && button !== leave;
    },
    say,
    /** Shows the result, even if the player has closed the dialog. */
    tell(text: string) {
      say(text);
      if (!dialog.open) toast(text);
    },
    celebrate(prize: string, text: string) {
      if (!dialog.open) toast(`${prize} ${text}`);
      const shown = el('div', 'cprize');
      shown.append(el('i'), el('span', null, prize), el('b', null, text));
      scene.append(shown);
      return shown;
    },
  };
}

/** Adds an animated canvas in the resolution of the screen. It runs until it is removed. */
export function movingPicture(
  place: HTMLElement,
  draw: (surface: CanvasRenderingContext2D, size: Size) => void,
) {
  const canvas = el('canvas');
  place.append(canvas);
  const surface = canvas.getContext('2d') as CanvasRenderingContext2D;
  const frame = () => {
    if (!canvas.isConnected) return;
    const { clientWidth: wide, clientHeight: high } = canvas;
    const sharpness = Math.min(2.5, devicePixelRatio || 1);
    const [across, down] = [Math.round(wide * sharpness), Math.round(high * sharpness)];
    if (canvas.width !== across || canvas.height !== down)
      Object.assign(canvas, { width: across, height: down });
    surface.setTransform(sharpness, 0, 0, sharpness, 0, 0);
    if (wide && high) draw(surface, { wide, high });
    requestAnimationFrame(frame);
  };
  requestAnimationFrame(frame);
  return canvas;
}

export function pause(milliseconds: number) {
  return new Promise((done) => setTimeout(done, milliseconds));
}
